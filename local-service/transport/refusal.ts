/** Thrown by a route to answer with an error: the body is what the app reads, in the shape of that family of calls. */
export class Refusal extends Error {
  constructor(
    readonly body: Record<string, unknown>,
    readonly status = 200,
  ) {
    super('refused');
  }
}
