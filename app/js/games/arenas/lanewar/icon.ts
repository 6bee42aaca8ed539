import type { IconArt } from '#shell/icons.ts';

export const icon: IconArt = {
  large: `
................................
.000000000000000000000000000000.
.0hhhhhhhhhhhhhhhhhhhhhhhhhhhH0.
.0hhXxwwwXXXXXXwwXXXXXXwwwXxHH0.
.0hhXXwwwXXXXXxwwXXXXXXwwwXXHH0.
.0hhXXwwwXXXxXXwwXXXXXXwwwXXHH0.
.0hhXXwwwXxXXXXwwXXXXxXwwwXXHH0.
.0hhXXwwwXXXXXXwwXXxXXXwwwXXHH0.
.0hhXXwwwXXXXXXwwxXXXXXwwwXXHH0.
.0hhxXwwwXXXXXXwwXXXXXXwwwxXHH0.
.0hhdswwwXXXXxXwwXXXXXXwwwXXHH0.
.0hhsddddsdxXXXwwXXXXXxwwwXXHH0.
.0hhddddsddddXXwwXXXxXXwwwXXHH0.
.0hhdddsddddsdXwwXxXXXXwwwXXHH0.
.0hhddsddddsddddsXXXXXXwwwXxHH0.
.0hhLLwwwLsddddsddddsdXwwwXXHH0.
.0hhLLwwwLLLddsddddsddddswXXHH0.
.0hhLLwwwLLLLLddddsddddsddXXHH0.
.0hhLLwwwlLLLLLddsddddsddddsHH0.
.0hhlLwwwLLLLLLwwLLLdsddddsdHH0.
.0hhLLwwwLlLLLLwwLLLLlLwdsddHH0.
..0hLlwwwLLLLLLwwLLLLLLwwdddH0..
..0hhLwwwLLlLLLwwLLLLLlwwwLHH0..
..0hhLwwwLLLLLLwwlLLLLLwwwLHH0..
...0hhwwwLLLlLLwwLLLLLLwwwHH0...
....0hHwwLLLLLLwwLlLLLLwwHH0....
....0HHHwLLLLlLwwLLLLLLwHHH0....
.....0HHHHLLLLLwwLLlLLHHHH0.....
.......0HHHHLLlwwLLLHHHH0.......
........0HHHHHHHHHHHHHH0........
...........0HHHHHHHH0...........
................................
`,
  small: `
.00000000000000.
.0hhhhhhhhhhhh0.
.0XwXXXwwXXXwX0.
.0XwXxXwwXXXwX0.
.0XwXXXwwXXXwX0.
.0dwXXXwwXXXwX0.
.0ddsddwwXxXwX0.
.0dsddddsddXwX0.
.0LwlddsddddsX0.
.0LwLLLwwLdsdd0.
.0LwLlLwwLLLdd0.
.0LwLLLwwLLlwL0.
..0wLLlwwLLLw0..
..0HLLLwwLLLH0..
....0HHHHHH0....
......0HH0......
`,
};
