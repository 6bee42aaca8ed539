/** Letters of lit windows: five floors high, the floors parted by blanks. */
const letters: Readonly<Record<string, string>> = {
  С: '.### #... #... #... .###',
  П: '#### #..# #..# #..# #..#',
  И: '#..# #..# #.## ##.# #..#',
  Д: '.##. .##. #..# #### #..#',
  О: '.##. #..# #..# #..# .##.',
  М: '#...# ##.## #.#.# #...# #...#',
  А: '.##. #..# #### #..# #..#',
  2: '##. ..# .#. #.. ###',
  1: '.# ## .# .# .#',
  3: '##. ..# .#. ..# ##.',
  4: '#.# #.# ### ..# ..#',
  7: '### ..# .#. .#. .#.',
  ':': '. # . # .',
  '♥': '.#.#. ##### ##### .###. ..#..',
};

/** A word as rows of windows. */
function signOf(word: string): string[] {
  const columns = [...word].map((letter) => (letters[letter] ?? '. . . . .').split(' '));
  return [0, 1, 2, 3, 4].map((row) => columns.map((letter) => letter[row] ?? '').join('.'));
}

/** What the house says when all its tenants agree for a moment. */
export const signs: readonly string[][] = ['СПИ', 'ДОМА', '♥', '3:47', '21 СМ'].map(signOf);
