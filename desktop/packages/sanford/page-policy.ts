/** Pages of the guide bring their own style and script, load nothing else and send nothing anywhere. */
export const guidePagePolicy =
  "default-src 'none'; img-src data:; style-src 'unsafe-inline'; script-src 'unsafe-inline'; form-action 'none'; base-uri 'none'";
