import type {
  IvCode,
  IvProductInfo,
  IvResultDocument,
  IvSelectedAgent,
  MicromedexAllergy,
  MicromedexCalculator,
  MicromedexHit,
  MicromedexInteractionDetail,
  MicromedexInteractionWarning,
  MicromedexTile,
  MicromedexWarningMonograph,
} from '../../../src/app/micromedex/micromedex-records.ts';
import type { InteractionTables } from '../check-interactions.ts';
import { UnreadablePackage, withDatabase } from '../package-folder.ts';
import { unpackText } from '../read-package.ts';
import { micromedexFile } from '../schema.ts';

export interface StoredArticle extends MicromedexHit {
  module: string;
  /** The whole document. */
  html: string;
}

/** The severity of a warning that nobody has rated. */
export const unrated = 'Not rated';

export type StoredWarning = MicromedexInteractionWarning & MicromedexWarningMonograph & MicromedexInteractionDetail;

/** How two things meet: in the line, in the bag or in the syringe. */
export type IvMethod = 'ysite' | 'admixture' | 'syringe';

export interface StoredDocument extends IvResultDocument {
  code: Exclude<IvCode, ''>;
  agents: readonly [string, string];
  methods: readonly IvMethod[];
}

export interface StoredAgent extends IvSelectedAgent {
  kind: 'drug' | 'solution' | 'nutrition';
  /** Solutions of every ward. */
  isCommon?: boolean;
  productDocId?: string;
}

/** Everything that Micromedex answers from. The service and the desktop shell use the same tables and the same functions. */
export interface MicromedexTables {
  notice: string;
  tiles: readonly MicromedexTile[];
  articles: readonly StoredArticle[];
  /** Whom the checker knows, and whom it has compared with each other. */
  drugs: Pick<InteractionTables, 'names' | 'compared' | 'notice'>;
  allergies: readonly MicromedexAllergy[];
  /** What two drugs, or a drug and something else, do to each other; the worst first. */
  warnings: readonly StoredWarning[];
  agents: readonly StoredAgent[];
  documents: readonly StoredDocument[];
  products: Readonly<Record<string, IvProductInfo>>;
  calculators: readonly MicromedexCalculator[];
}

export function readMicromedexTables(folder: string): MicromedexTables {
  const row = withDatabase(folder, micromedexFile, (database) => database.prepare('SELECT tables FROM micromedex').get());
  if (!row) throw new UnreadablePackage('missing-micromedex', 'Micromedex has no tables');
  return JSON.parse(unpackText((row as { tables: Uint8Array }).tables));
}
