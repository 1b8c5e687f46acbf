/**
 * A cache whose entries last `ms` milliseconds after the answer. Simultaneous calls share one request; failures are not kept.
 */
export class ShortCache<Answer> {
  private answers = new Map<string, Promise<Answer>>();

  constructor(private readonly ms = 2000) {}

  get(question: string, find: () => Promise<Answer>): Promise<Answer> {
    const recent = this.answers.get(question);
    if (recent) return recent;
    const answer = find();
    this.answers.set(question, answer);
    const forget = () => this.answers.get(question) === answer && this.answers.delete(question);
    answer.then(() => setTimeout(forget, this.ms), forget);
    return answer;
  }

  /** Removes the entries whose key begins like this. */
  forget(beginning = "") {
    for (const question of this.answers.keys()) if (question.startsWith(beginning)) this.answers.delete(question);
  }
}
