/**
 * Pages of the guide bring their own style and script, load nothing else and send nothing anywhere. To browsers they have
 * an origin of their own, whoever serves them: their scripts reach neither what the app has stored nor its bridge.
 */
export const guidePagePolicy =
  "sandbox allow-scripts allow-forms; default-src 'none'; img-src data:; style-src 'unsafe-inline'; script-src 'unsafe-inline'; form-action 'none'; base-uri 'none'";
