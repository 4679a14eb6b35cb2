import type { Drug } from './drug.ts';
import { againstInfection } from './drugs/against-infection.ts';
import { brainAndJoints } from './drugs/brain-and-joints.ts';
import { clotsAndAntidotes } from './drugs/clots-and-antidotes.ts';
import { heartAndVessels } from './drugs/heart-and-vessels.ts';
import { metabolismBreathAndPain } from './drugs/metabolism-breath-and-pain.ts';
import { pregnancySkinAndSenses } from './drugs/pregnancy-skin-and-senses.ts';

export interface NumberedDrug extends Drug {
  /** By which articles link to it. It follows from the place in the list, so new drugs go to the end of the last file. */
  number: number;
}

export const drugs: readonly NumberedDrug[] = [
  ...againstInfection,
  ...heartAndVessels,
  ...metabolismBreathAndPain,
  ...brainAndJoints,
  ...clotsAndAntidotes,
  ...pregnancySkinAndSenses,
].map((drug, place) => ({ ...drug, number: 9001 + place }));

export const drugsByName: ReadonlyMap<string, NumberedDrug> = new Map(drugs.map((drug) => [drug.name.toLowerCase(), drug]));
