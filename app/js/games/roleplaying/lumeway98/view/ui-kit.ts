import { Blocks } from '#kits/games/blocks.ts';

export const screenSize = { width: 640, height: 480 };
export const colours = {
  text: '#f4ecff',
  dim: '#a8a0c8',
  gold: '#f8d878',
  good: '#8af0a0',
  bad: '#ff8a90',
  deep: '#120e2a',
  line: '#6a5aa8',
} as const;

export const makeBlocks = (pen: CanvasRenderingContext2D): Blocks =>
  new Blocks(
    pen,
    {
      size: 12,
      lead: 4,
      colour: colours.text,
      shadowColour: 'rgba(8,4,24,0.8)',
      panel: {
        top: '#3a2f6e',
        bottom: '#17122f',
        border: '#c8a050',
        light: '#7a68c0',
        dark: '#0c0820',
        title: colours.gold,
      },
      button: { top: '#54489a', bottom: '#2a2258', hot: '#8a6ad8', text: '#ffffff', dim: '#8880a8' },
    },
    screenSize.width,
    screenSize.height,
  );

/** One screen over the map: it draws itself anew each frame, and says which keys it wants for itself. */
export interface Screen {
  draw(seconds: number): void;
  /** Answers whether the key is used up. */
  key?(code: string): boolean;
  /** Escape; without it the screen closes. */
  back?(): void;
  close?(): void;
  /** The map below goes on being seen, though nobody walks there. */
  isClear?: boolean;
}
