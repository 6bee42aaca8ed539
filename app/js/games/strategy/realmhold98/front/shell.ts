import type { SoundName } from '../sound/sounds.ts';
import type { Figures } from '../view/figures.ts';
import type { Surface } from '../view/surface.ts';
import type { View } from './views.ts';

/** What a screen needs of the shell that shows it; `ui.ts` is the shell. */
export interface Shell {
  readonly gfx: Surface;
  readonly figures: Figures;
  /** How fast battles are shown. */
  speed: number;
  view: View;
  show(view: View): void;
  sfx(name: SoundName, level?: number, side?: number): void;
  note(text: string, color?: string): void;
  nextSpeed(): void;
  openMenu(): void;
  showMain(): void;
  showTrials(): void;
}
