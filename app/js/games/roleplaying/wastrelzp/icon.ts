import type { IconArt } from '#shell/icons.ts';

/** A dam under an amber sky, and the punch card that nobody has fed to it yet. */
export const icon: IconArt = {
  large: `
................................
.000000000000000000000000000000.
.0OOOOOOOOOOOOOOOOOOOOOOOOOOOO0.
.0OOOOOOOOOOOOOOOOOOOOOOOOOOOO0.
.0OOOOOOOOOOOOOOOOOOOOOOOOOOOO0.
.0oooooooooooooooooooooooooooo0.
.0oooooooooooooooooooooooooooo0.
.0oooooooooooooooooooooooooooo0.
.0ooooocccccoooooooooooooooooo0.
.0hhhhccccccchhhhhhhhhhhhhhhhh0.
.0hhhhccccccchhhhhhhhhhhhhhhhh0.
.0hhhhccccccchhhhhhhhhhhhhhhhh0.
.0hnNhcnNccnNhhnNhhnNhhnNhhnNh0.
.0mnNmcnNccnNmmnNmmnNmmnNmmnNm0.
.0UnNUUnNUUnNUUnNUUnNUUnNUUnNU0.
.0NnNNNnNNNnNNNnNNNnNNNnNNNnNN0.
.0NnNNNnNNNnNNNnNNNnNNNnNNNnNN0.
.00nNUUnNU000000000000000000hH0.
.00nNUUnNU0ccccccccccccccccc000.
.00nNUUnNU0CCCCCCCCCCCCCCCCCC00.
.00nNUUnNU0CCCCCCCCCCCCCCCCCCC0.
.0HHHHHccc0CC0CC0CCC0CCCC0CCCC0.
.0HHhhhhhH0CC0CC0CCC0CCCC0CCCC0.
.0HHHHHHHH0CCCCCCCCCCCCCCCCCCC0.
.0HhhhhHHH0CCC0CCCC0CCC0CCC0CC0.
.0HHHHHHHH0CCC0CCCC0CCC0CCC0CC0.
.0000000000CCCCCCCCCCCCCCCCCCC0.
..........0CC0CCC0CCC0CCCC0CCC0.
..........0CC0CCC0CCC0CCCC0CCC0.
..........0CCCCCCCCCCCCCCCCCCC0.
..........000000000000000000000.
................................
`,
  small: `
0000000000000000
0OOOOOOOOOOOOOO0
0oooooooooooooo0
0hhccchhhhhhhhh0
0hhccchhhhhhhhh0
0mNcccNmmmNmmNm0
0NNNNNNNNNNNNNN0
00NUU0NUU0NUUN00
00NUU00000000000
0HHHH0CCCCCCCCC0
0HHHH0C0CC0CC0C0
000000CCCCCCCCC0
.....0CC0CCC0CC0
.....0CCCCCCCCC0
.....0C0CC0CCCC0
.....00000000000
`,
};
