/*
 * Holds the program's icon as text, drawn once for the large size and once for the small one.
 */
import type { IconArt } from '#shell/icons.ts';

/**
 * The large drawing has 32 rows of 32 characters, the small one 16 rows of 16, so a changed row
 * has to keep its length. Both strings begin and end with a line break, because the rows start on
 * the line after the backtick. The small drawing is not a reduced copy: it leaves out the edge of
 * 4s that runs along the right and bottom of the large one.
 */
export const icon: IconArt = {
  large: `
...............00...............
...............00...............
...............00...............
..............0..00.............
.............0.....0............
...00000000000000000000000000...
...0cccccccccccccccccccccccc0...
...0chhhhhhhhhhhhhhhhhhhhhhM04..
...0chNNNNNNNNNNNNNNNNNNNNhM04..
...0chNss9sssssssssssssssNhM04..
...0chNs999ssssssssyyysssNhM04..
...0chNsssssssssssyyyyyssNhM04..
...0chNsssssssssssyyyyyssNhM04..
...0chNssssGssssssyyyyyssNhM04..
...0chNssssGGssssssyyysssNhM04..
...0chNsssGGGsssssLssssssNhM04..
...0chNsssGGGGsssLLLsssssNhM04..
...0chNssGGGGGGsLLLLLssssNhM04..
...0chNssGGGGGGLLLLLLLLssNhM04..
...0chNsGGGGGGLLLLLLLLLLsNhM04..
...0chNsGGGGGLLLLLLLLLLLLNhM04..
...0chNLLLLLLLLLLLLLLLLLLLhM04..
...0chNNNNNNNNNNNNNNNNNNNNhM04..
...0chhhhhhhhhhhhhhhhhhhhhhM04..
...0cMMMMMMMMMMMMMMMMMMMMMMMM4..
...000000000000000000000000004..
....44444444444444444444444444..
................................
................................
................................
................................
................................
`,
  small: `
.......00.......
.....00..00.....
...00......00...
0000000000000000
0chhhhhhhhhhhhM0
0hNNNNNNNNNNNNM0
0hNsssssssyysNM0
0hNs999sssyysNM0
0hNssssGsssssNM0
0hNsssGGGssslNM0
0hNsslGGGGllLNM0
0hNllLGGGGGLLNM0
0hNLLLLLLLLLLNM0
0hNNNNNNNNNNNNM0
0MMMMMMMMMMMMMM0
0000000000000000
`,
};
