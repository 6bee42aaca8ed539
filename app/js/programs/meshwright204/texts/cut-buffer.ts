import { MW204 } from '../mw204.ts';

declare module '../mw204.ts' {
  interface Suite {
    /** What was cut or copied in a text window; all of them share it. */
    textCutBuffer: string;
  }
}
MW204.textCutBuffer = '';
