/** A page cannot put itself behind another program. */
export const backToLastApp = () => {};
