/*
 * Gives tests the HTML of the local service's chapters as strings, sorted by the kind of markup
 * they show. The text loader on each import makes the build put the file's content into the code,
 * so a test needs no running service to get it. Chapters and outlines stand in two objects that
 * use the same keys, and the long chapter is passed on from the service's own module.
 */
import acuteKidneyInjuryOutline from '../../local-service/content/chapters/acute-kidney-injury.outline.html' with {
  loader: 'text',
};
import acuteKidneyInjury from '../../local-service/content/chapters/acute-kidney-injury.html' with { loader: 'text' };
import amoxicillin from '../../local-service/content/chapters/amoxicillin.html' with { loader: 'text' };
import anaemiaOutline from '../../local-service/content/chapters/anaemia.outline.html' with { loader: 'text' };
import anaemia from '../../local-service/content/chapters/anaemia.html' with { loader: 'text' };
import atrialFibrillationOutline from '../../local-service/content/chapters/atrial-fibrillation.outline.html' with {
  loader: 'text',
};
import atrialFibrillation from '../../local-service/content/chapters/atrial-fibrillation.html' with { loader: 'text' };
import bloodPressureInPregnancy from '../../local-service/content/chapters/blood-pressure-in-pregnancy.html' with {
  loader: 'text',
};
import hypertension from '../../local-service/content/chapters/hypertension.fa.html' with { loader: 'text' };
import kneeAspiration from '../../local-service/content/chapters/knee-aspiration.html' with { loader: 'text' };
import pneumoniaOutline from '../../local-service/content/chapters/pneumonia.outline.html' with { loader: 'text' };
import pneumonia from '../../local-service/content/chapters/pneumonia.html' with { loader: 'text' };
import sepsis from '../../local-service/content/chapters/sepsis.html' with { loader: 'text' };

/** The local service's chapters by kind of markup, as publishers deliver them; the Persian one is plain. */
export const sampleChapters = {
  reference: pneumonia,
  clinicalKey: kneeAspiration,
  springer: anaemia,
  oxford: acuteKidneyInjury,
  accessMedicine: atrialFibrillation,
  ovid: sepsis,
  lww: bloodPressureInPregnancy,
  drugMonograph: amoxicillin,
  persian: hypertension,
};

/**
 * Keys match those of sampleChapters, so springer is the anaemia chapter there and its outline
 * here. Only four kinds have an outline; a lookup by another kind, such as ovid, gives undefined.
 */
export const sampleOutlines = {
  reference: pneumoniaOutline,
  springer: anaemiaOutline,
  oxford: acuteKidneyInjuryOutline,
  accessMedicine: atrialFibrillationOutline,
};

export { longChapter } from '../../local-service/content/long-chapter';
