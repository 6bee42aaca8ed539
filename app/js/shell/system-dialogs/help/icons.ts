import type { IconArt } from '../../icons.ts';

/** A book of topics, shut and open. */
export const bookIcons: Record<string, IconArt> = {
  'help-book': {
    large: `
................
................
...0000000000...
..0VvVVVVVVVV0..
..0VvVVVVVVVV0..
..0VvVyyyyyVV0..
..0VvVVVVVVVV0..
..0VvVVyyyVVV0..
..0VvVVVVVVVV0..
..0VvVVVVVVVV0..
..0VvVVVVVVVV0..
..0V0000000000..
..0V0999999990..
..0V0666666660..
...00000000000..
................
`,
  },
  'help-book-open': {
    large: `
................
..0000...0000...
.0999900099990..
0V999999099999V0
0V944499094449V0
0V999999099999V0
0V944449094449V0
0V999999099999V0
0V944499094449V0
0V999999099999V0
0V999999099999V0
0VV0000909000VV0
.0VVVVV0V0VVVV0.
..0000000000000.
................
................
`,
  },
};
