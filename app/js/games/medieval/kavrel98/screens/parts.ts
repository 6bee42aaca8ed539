import type { Panels } from '#kits/games/panels.ts';
import { make } from '#lib/make.ts';
import type { UI } from '../ui.ts';

/** For whoever wants to play before there is a land. */
export function showMaking({ ready, panels }: UI): void {
  if (ready) return;
  panels.open({
    title: 'Земля ещё мнётся',
    body: () => make('div', 'game-panel-bar kvr-making'),
    escape: 'nothing',
  });
}

export const canvas = (width: number, height: number): HTMLCanvasElement =>
  Object.assign(make('canvas'), { width, height });

export function button(text: string, act: () => void, small = ''): HTMLButtonElement {
  const button = make('button', 'kvr-btn');
  button.type = 'button';
  button.append(make('span', '', text));
  if (small) button.append(make('small', '', small));
  button.addEventListener('click', act);
  return button;
}

/** Opens a panel; what is answered draws it anew, after its own buttons have changed something. */
export function openRenewed(panels: Panels, panel: Parameters<Panels['open']>[0]): () => void {
  panels.open(panel);
  return () => {
    panels.back();
    panels.open(panel);
  };
}
