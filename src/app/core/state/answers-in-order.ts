/**
 * For what is asked again and again, such as a list that is kept current: an answer counts unless one to a later
 * question has changed the page first.
 *
 *     const take = this.loads.ask();
 *     const reply = await …;
 *     if (!take()) return;
 */
export class AnswersInOrder {
  private asked = 0;
  private taken = 0;

  ask(): () => boolean {
    const mine = ++this.asked;
    return () => {
      if (mine < this.taken) return false;
      this.taken = mine;
      return true;
    };
  }

  /** Something newer than every running question is known. */
  overtake(): void {
    this.taken = ++this.asked;
  }
}
