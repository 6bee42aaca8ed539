import type { IconArt } from '#shell/icons.ts';

/** Hills in a window, and somebody over them. */
export const icon: IconArt = {
  large: `
................................
.000000000000000000000000000000.
.0ssssssssssssssssssssssssssss0.
.0ssssssssssssssssssssssssssss0.
.0ssssssssssssssssssssssssssss0.
.0ssssssssssssssssssshhhssssss0.
.0sssssssssssssssssshhhhhsssss0.
.0ssssssss9999sssssshhhhhhssss0.
.0sssss99999999ssssshhhhhhssss0.
.0ssss999999999ssssshhhhhhssss0.
.0sss9999999999sssssshhhhsssss0.
.0sssss999999sssssssssssssssss0.
.0aaaaaaaaaaaaaaaaaaaaaaaaaaaa0.
.0aaaaaaaaaaaaaaaaaaaaaaaaaaaa0.
.0aaaaaaaaaaaaaaaaaaaaaaaaaaaa0.
.0aaaaaaaaaaaa0aaa0aaaaaaaaaaa0.
.0iiiiiiiiiiiii0i0iiiiiiiiiiii0.
.0iiiiiiiiiiiiii0iillllliiiiii0.
.0iiiiiiiiiiiiiiillllllllliiii0.
.0iiiiiiiiiiiiilllllllllllllii0.
.0iiiiiiiiiiilllllllllllllllll0.
.0iiiiiiiiiillllllllllllllllll0.
.0iLLLLLLLCCCLllllllllllllllll0.
.0LLLLLLLLCCCCLLLlllllllllllll0.
.0LLLLLLLLLCCCLLLLLLllllllllll0.
.0LLLLLLLLLCCCCLLLLLLLllllllll0.
.0LLLLLLLLLCCCCCLLLLLLLLLLllll0.
.0LLLLLLLLLLCCCCLLLLLLLLLLLLLL0.
.0LLLLLLLLLLCCCCCLLLLLLLLLLLLL0.
.0LLLLLLLLLLLCCCCLLLLLLLLLLLLL0.
.000000000000000000000000000000.
................................
`,
  small: `
0000000000000000
0ssssssssssssss0
0ssssssssssssss0
0ssssssssshhhss0
0sss9999sshhhss0
0ss99999ssshhss0
0aaaaaaaaaaaaaa0
0aaaaaaaaaaaaaa0
0iiiiiiiiiiiiii0
0iiiiiiiillllii0
0iiiiiillllllll0
0iLLLCCllllllll0
0LLLLLCLLLlllll0
0LLLLLCCLLLLLll0
0LLLLLCCCLLLLLL0
0000000000000000
`,
};
