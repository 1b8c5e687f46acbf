/** Questions that are asked again soon after the answer share it: the refresh of coins and that of tokens are one. */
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

  /** After this, questions that begin like this are asked anew. */
  forget(beginning = "") {
    for (const question of this.answers.keys()) if (question.startsWith(beginning)) this.answers.delete(question);
  }
}
