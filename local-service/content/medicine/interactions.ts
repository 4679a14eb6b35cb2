import { bleeding } from './interactions/bleeding.ts';
import { brainAndMetabolism } from './interactions/brain-and-metabolism.ts';
import { heartAndKidney } from './interactions/heart-and-kidney.ts';
import { severities, type Interaction, type Severity } from './interactions/interaction.ts';
import { levels } from './interactions/levels.ts';

/** Everything that the library knows of medicines taken together. */
export const interactions: readonly Interaction[] = [...bleeding, ...heartAndKidney, ...levels, ...brainAndMetabolism].sort(
  (one, other) => severities.indexOf(one.severity) - severities.indexOf(other.severity),
);

/** An interaction as one medicine meets it. */
export interface Encounter {
  interaction: Interaction;
  /** Whom it meets. */
  others: readonly string[];
  acting: readonly string[];
  affected: readonly string[];
  severity: Severity;
  effect: string;
  action: string;
}

const inText = (name: string) => (/^[A-Z]{2}/.test(name) ? name : name[0].toLowerCase() + name.slice(1));
/** Long lists already stand beside the sentence. */
const oneOf = (names: readonly string[]) => (names.length > 2 ? 'the other medicine' : names.map(inText).join(' or '));

function encounter(interaction: Interaction, name: string, others: readonly string[]): Encounter {
  const isActing = interaction.acting.includes(name);
  const [acting, affected] = isActing ? [[name], others] : [others, [name]];
  const tell = (text: string) => {
    const sentence = text.replaceAll('{acting}', oneOf(acting)).replaceAll('{affected}', oneOf(affected));
    return sentence[0].toUpperCase() + sentence.slice(1);
  };
  const { severity, effect, action } = interaction;
  return { interaction, others, acting, affected, severity, effect: tell(effect), action: tell(action) };
}

/** What a medicine does to others and they to it, the worst first. */
export const interactionsOf = (name: string): readonly Encounter[] =>
  interactions.flatMap((interaction) => {
    const { acting, affected = acting } = interaction;
    if (acting.includes(name))
      return [
        encounter(
          interaction,
          name,
          affected.filter((other) => other !== name),
        ),
      ];
    return affected.includes(name) ? [encounter(interaction, name, acting)] : [];
  });

/** The same, with each of the others by itself. */
export const pairsOf = (name: string): readonly Encounter[] =>
  interactionsOf(name).flatMap(({ interaction, others }) => others.map((other) => encounter(interaction, name, [other])));

/** Every pair for which an interaction stands, each once, told from the side of the one that acts. */
export const pairsIn = (interaction: Interaction): readonly Encounter[] =>
  interaction.acting.flatMap((name, place) =>
    (interaction.affected ?? interaction.acting.slice(place + 1)).map((other) => encounter(interaction, name, [other])),
  );
