/** The letters 80 to 9F of the old western character set: our own reader of character sets leaves them out. */
const letters = '€\x81‚ƒ„…†‡ˆ‰Š‹Œ\x8dŽ\x8f\x90‘’“”•–—˜™š›œ\x9džŸ';

export const readOldLetters = (text: string): string =>
  text.replace(/[\x80-\x9f]/g, (letter) => letters[letter.charCodeAt(0) - 0x80]!);
