/** A run of one of the sixteen colours. */
export const colour = (number: number, markup: string): string =>
  `<span class="glitchpress-c${number}">${markup}</span>`;

/** Letters of 4 × 5 dots; two dots side by side are one character. */
const letters: Record<string, string> = {
  G: '#### #... #.## #..# ####',
  L: '#... #... #... #... ####',
  I: '.##. .##. .##. .##. .##.',
  T: '#### .##. .##. .##. .##.',
  C: '#### #... #... #... ####',
  H: '#..# #..# #### #..# #..#',
  P: '#### #..# #### #... #...',
  R: '###. #..# ###. #.#. #..#',
  E: '#### #... ###. #... ####',
  S: '#### #... #### ...# ####',
};
const blocks: Record<string, string> = { '..': ' ', '#.': '▌', '.#': '▐', '##': '█' };

/** Five rows of block characters, half as many characters wide as the word has dots. */
export function bigWord(word: string): string[] {
  const rows = [0, 1, 2, 3, 4].map((row) =>
    [...word].map((letter) => letters[letter]?.split(' ')[row] ?? '....').join('.'),
  );
  return rows.map((dots) => (dots.length % 2 ? `${dots}.` : dots).replace(/../g, (pair) => blocks[pair] ?? ' '));
}

/** A title in a double frame. */
export const boxTitle = (title: string): string =>
  colour(14, `╔${'═'.repeat(title.length + 2)}╗\n║ ${title} ║\n╚${'═'.repeat(title.length + 2)}╝`);
