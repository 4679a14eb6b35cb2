/**
 * Draws four measurements as dots on bars, with all its input packed into the id. `vitalsId`
 * writes that id and `drawVitals` reads it back, matching numbers to labels by position alone, so
 * these rows and the parameters must keep the same order.
 */
const rows = [
  { label: 'Pulse', unit: '/min', scale: [30, 180], normal: [60, 100] },
  { label: 'Systolic', unit: 'mmHg', scale: [60, 240], normal: [100, 140] },
  { label: 'Temperature', unit: '°C', scale: [34, 42], normal: [36, 37.5] },
  { label: 'Saturation', unit: '%', scale: [70, 100], normal: [94, 100] },
] as const;

const name = /^vitals((?:_[\d.]+){4})$/;

/** Id of the drawing for four measurements, in the order of its rows. */
export const vitalsId = (...measured: readonly [pulse: string, systolic: string, temperature: string, saturation: string]) =>
  `vitals_${measured.join('_')}`;

/** Measurements beside their normal ranges; the id of the drawing holds them. */
export function drawVitals(id: string): string | null {
  const measured = name.exec(id)?.[1].slice(1).split('_').map(Number);
  // The pattern lets through parts such as 1.2.3, which become NaN and end here, as does an id
  // that did not match.
  if (!measured?.every(Number.isFinite)) return null;
  const lines = rows.map(({ label, unit, scale: [low, high], normal }, place) => {
    const y = 46 + place * 40;
    // Values off the scale stay at its ends. A pulse of 100 lands at 130 + 360 * 70 / 150 = 298,
    // and one of 200 at 490.
    const at = (value: number) => 130 + (360 * (Math.min(high, Math.max(low, value)) - low)) / (high - low);
    const value = measured[place];
    // Both limits count as normal: a pulse of 100 is green, 101 is red.
    const colour = value < normal[0] || value > normal[1] ? '#b3261e' : '#1a7a50';
    return `<text x="20" y="${y + 5}" fill="#526059">${label}</text>
<path d="M130 ${y}H490" stroke="#e3e9e5" stroke-width="10" stroke-linecap="round"/><path d="M${at(normal[0]).toFixed()} ${y}H${at(normal[1]).toFixed()}" stroke="#b9dccb" stroke-width="10"/>
<circle cx="${at(value).toFixed()}" cy="${y}" r="9" fill="${colour}"/><text x="512" y="${y + 5}" font-weight="700" fill="${colour}">${value} ${unit}</text>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 620 200" width="620" height="200" font-family="system-ui, sans-serif" font-size="15">
<title>Measurements on arrival beside the normal range</title><rect width="620" height="200" fill="#fff"/>
${lines.join('\n')}
</svg>`;
}
