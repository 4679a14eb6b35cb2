import type { MicromedexMethod } from '../core/platform/desktop-bridge';
import type { MicromedexAction } from '../core/platform/talvora-books';

/** Where each question goes: its address below `/pwa/micromedex/`, and its method on the desktop shell's bridge. */
export const micromedexActions: Readonly<Record<MicromedexAction, readonly [path: string, method: MicromedexMethod]>> = {
  status: ['status', 'getMicromedexStatus'],
  home: ['home', 'getMicromedexHomeScreen'],
  search: ['search', 'searchMicromedexContent'],
  browse: ['browse', 'browseMicromedexContent'],
  content: ['content', 'getMicromedexRenderedContent'],
  interactionSearch: ['interactions/search-drugs', 'searchMicromedexInteractionDrugs'],
  allergySearch: ['interactions/search-allergies', 'searchMicromedexInteractionAllergies'],
  interactionCheck: ['interactions/check', 'checkMicromedexInteractions'],
  interactionDetail: ['interactions/detail', 'getMicromedexInteractionDetail'],
  ivCatalog: ['iv/catalog', 'getMicromedexIvCatalog'],
  ivSearch: ['iv/search-agents', 'searchMicromedexIvAgents'],
  ivCheck: ['iv/check', 'checkMicromedexIvCompatibility'],
  ivReport: ['iv/report', 'getMicromedexIvReport'],
  ivDetails: ['iv/details', 'getMicromedexIvDetails'],
  ivProduct: ['iv/product', 'getMicromedexIvProduct'],
  calculators: ['calculators', 'getMicromedexCalculators'],
};
