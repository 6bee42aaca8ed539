/*
 * Shows how a campaign has ended, with the closing text and the chronicle in a panel over a
 * fitting view of the land. The view is chosen by the id of the ending, except that a burnt
 * village is shown from before one of its burnt houses. Each way out of the panel first gives the
 * player his own view back.
 */
import { make } from '#lib/make.ts';
import { buildingOf } from '../land/places.ts';
import type { State } from '../types.ts';
import type { UI } from '../ui.ts';
import { chronicle } from '../war/chronicle.ts';

/** What is seen behind the last words: from where, how high, and which way. */
export const SIGHTS: Readonly<Record<string, readonly [x: number, z: number, up: number, yaw: number, pitch: number]>> =
  {
    hold: [448.5, 875.5, 2, -0.85, -0.06],
    burnt: [448.5, 875.5, 2, -0.85, -0.06],
    lost: [640, 905, 3, -0.9, 0.02],
    stood: [1151.4, 676, 9, -0.25, -0.1],
    limped: [1170, 722, 2, -0.9, 0.04],
    quiet: [1151.4, 690, 9.2, -1.4, -0.06],
    fell: [1060, 470, 8, 2.62, -0.06],
    expelled: [1100, 724, 1.9, 1.2, 0.04],
    loyal: [1196, 712, 2.2, 1.35, 0.2],
    fear: [1206, 690, 1.8, 1.8, 0.28],
    alone: [262, 296, 3, -0.55, 0.02],
    home: [216, 212, 3.2, 0.7, -0.06],
  };

/** Before a house that is no more, when that is how it ended. */
function ashes({ village, world }: State): readonly [number, number, number, number, number] | null {
  // Takes the first burnt house; those whose id begins with `nest` don't count.
  const id = Object.keys(village?.houses ?? {}).find((one) => village!.houses[one]!.burnt && !one.startsWith('nest'));
  if (world?.ending?.id !== 'burnt' || !id) return null;
  const { x, z } = buildingOf(id)!;
  // A house exactly at that point would have distance 0; the 1 avoids dividing by it.
  const far = Math.hypot(440 - x, 868 - z) || 1;
  const [dx, dz] = [(440 - x) / far, (868 - z) / far];
  // The eye stands 14 m from the house on the line to (440, 868) and looks back at it. For a house
  // at (440, 848) the direction is (0, 1), so the eye is at (440, 862) with yaw 0, facing smaller
  // z.
  return [x + dx * 14, z + dz * 14, 1.9, Math.atan2(-dx, dz), 0.02];
}

/** How a campaign has ended: its own module tells it. */
export function openEnding(ui: UI): void {
  const { ending } = ui.play!.S.world ?? {};
  // An unknown or absent ending falls back on the `quiet` sight.
  const restore = ui.lookFrom(ashes(ui.play!.S) ?? SIGHTS[ending?.id ?? ''] ?? SIGHTS.quiet!);
  // The camera is restored before the act, so neither play nor the title goes on with the borrowed
  // view.
  const leave = (act: () => void) => () => {
    restore();
    act();
  };
  ui.panels.open({
    className: 'kvr-ending',
    title: ending?.title ?? 'Две недели прошли',
    body: () =>
      make(
        'div',
        '',
        ...(ending?.text ?? '').split('\n').map((line) => make('p', '', line)),
        ...chronicle(ui.play!.S).map((line) => make('p', 'kvr-note', line)),
      ),
    escape: leave(() => ui.panels.close()),
    actions: [
      { label: 'Жить дальше', act: leave(() => ui.panels.close()) },
      { label: 'В главное меню', act: leave(() => ui.toTitle()) },
    ],
  });
}
