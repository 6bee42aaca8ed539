/** New creatures a week, by tier. */
export const growths = [16, 11, 8, 6, 4, 2, 1] as const;

/** Worth of one creature in gold, as fights of equal armies have shown it. */
export const worths: Readonly<Record<string, number>> = {};
