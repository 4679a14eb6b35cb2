/*
 * Writes one long HTML article out of numbered ward cases, each filled from a ward condition and a
 * shared stream of pseudo-random numbers. The stream starts from a fixed seed, so the draws and
 * their order decide the text: one draw more or less in an early case changes the cases after it.
 * Cases point to each other by ids built from their numbers, for sections as for figures.
 */
import { vitalsId } from './drawings/vitals';
import { wardConditions, type WardCondition } from './ward-cases';

/**
 * "Nights on Call": one chapter of about a million characters, the same each time. Its cases differ in
 * person and measurements, and every third has a figure; its markup has what makes articles slow: scripts, colours, tables and many links.
 */
export function longChapter(length = 1_000_000): string {
  const random = repeatableRandom(7);
  const cases: string[] = [];
  // Only the cases count towards the length, so the result is a little longer, by the rest of the
  // last case, the line breaks and the frame. The step runs after the body, so at(-1) finds a
  // case.
  for (let size = 0; size < length; size += cases.at(-1)!.length) {
    const number = cases.length + 1;
    cases.push(wardCase(number, wardConditions[(number * 7) % wardConditions.length], random));
  }
  return `<article class="chapter" id="c0999"><h1 class="chapter-title">Nights on Call</h1>
<p class="chapter-para">Each case takes a minute to read and ends with the mistake that someone has already made for you.</p>
${cases.join('\n')}
</article>`;
}

function wardCase(number: number, condition: WardCondition, random: () => number): string {
  const between = ([low, high]: readonly [number, number], digits = 0) => (low + random() * (high - low)).toFixed(digits);
  // A condition with its own person takes no draw here, so its age gets the number that would have
  // chosen between woman and man.
  const person = condition.only ?? (random() < 0.5 ? 'woman' : 'man');
  const age = between(condition.ages);
  const systolic = between(condition.systolic);
  const diastolic = (Number(systolic) * 0.6 + random() * 6).toFixed();
  const id = `s${String(number).padStart(4, '0')}`;
  const [pulse, temperature, saturation] = [
    between(condition.pulse),
    between(condition.temperature, 1),
    between(condition.saturation),
  ];
  // The nearest case with a figure: case 7 points back to figure 6, cases 1 and 2 point ahead to
  // figure 3.
  const shown = Math.max(3, number - (number % 3));
  const figure = `<div class="figure" id="${6000 + number}"><span class="ttl">Fig. ${number} On arrival</span><figure><img id="${vitalsId(pulse, systolic, temperature, saturation)}" src="/content/figures/${number}.jpg" alt="Measurements of case ${number}"></figure></div>`;
  // Case 50 refers to one of the cases 10 to 49.
  const earlier = Math.max(1, number - 1 - Math.floor(random() * 40));
  return `<section id="${id}"><h2 class="section-title" style="color:#036">Case ${number}. ${condition.name}</h2>
<p class="chapter-para">${/^(8|18)/.test(age) ? 'An' : 'A'} ${age}-year-old ${person} comes with ${condition.complaint}. ${condition.examination}</p>
<table style="width:100%;background:#f5f5f5"><thead><tr><th>Pulse</th><th>Blood pressure</th><th>Temperature</th><th>Saturation</th></tr></thead>
<tbody><tr><td>${pulse}/min</td><td>${systolic}/${diastolic} mmHg</td><td>${temperature}&deg;C</td><td>${saturation}%</td></tr></tbody></table>${number % 3 ? '' : `\n${figure}`}
<p class="chapter-para"><b>Look.</b> ${condition.test} (<a class="graphic" onclick="viewGraphic({contentIds: [${6000 + shown}]})">figure ${shown}</a>)</p>
<p class="chapter-para"><b>Act.</b> ${condition.treatment} <a class="abstract_t" onclick="viewAbstract({abstractNumbers: [${number}]})">[${number}]</a></p>
<p class="chapter-para"><font color="#900"><b>Remember.</b></font> ${condition.trap} Compare the patient of <a href="#s${String(earlier).padStart(4, '0')}">case ${earlier}</a>, and write down who sees this patient next.</p></section>`;
}

/** The same row of numbers each time, so that tests and figures can be compared. */
function repeatableRandom(seed: number): () => number {
  let state = seed;
  return () => {
    // The product stays below 2 to the power of 53, so the remainder is exact. Seed 7 first gives
    // 337897 / 2147483647, about 0.00016; a seed of 0 would give 0 for ever.
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}
