/** The canvas, and where the world ends and the board with the buttons begins. */
export const W = 800;
export const H = 600;
export const VIEW_H = 500;
export const HUD_Y = 500;
/** Pixels for a unit of the world. */
export const Z = 0.3;
export const GOLD = '#e8c860';
export const GOLD_D = '#7a5c28';
export const FONT = 'Verdana, "DejaVu Sans", sans-serif';
export const SERIF = 'Georgia, "DejaVu Serif", serif';
export const AURA: Readonly<Record<string, string>> = {
  snow: '#ffffff',
  stars: '#a0d8ff',
  sparkle: '#ffe890',
  sparks: '#ff9040',
  hearts: '#ff80a8',
  notes: '#ffe060',
  leaves: '#ffa040',
  feathers: '#5a4870',
  bubbles: '#90ff70',
};
export const mini = { x: 676, y: 476, size: 120 };
