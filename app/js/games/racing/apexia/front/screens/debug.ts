/*
 * Lists the places one may be moved to, a tab for each group, with one more tab for the player's
 * own mark. Picking a place hands it to teleport, and only a success cuts the camera over and
 * closes the menus. The chosen group is shared by the tab buttons, the tab key and draw, which
 * rebuilds both rows from it.
 */
import { make } from '#lib/make.ts';
import { type Spot, teleport, teleportSpots } from '../../festival/progress.ts';
import type { Menus, Screen } from '../menus.ts';

/** For whoever has the key to everything. */
export function debugPanel(menus: Menus): void {
  const { g, ui } = menus;
  const spots = teleportSpots(g);
  const groups = [...new Set(spots.map(({ group }) => group)), 'Метка'];
  let group = groups[0]!;
  const tabs = make('div', 'apxa-tabs');
  const list = make('div', 'apxa-list');
  const info = make('p');
  const go = (spot: Spot) => {
    if (!teleport(g, spot)) return;
    ui.follower.cut();
    menus.closeAll();
  };
  const scr: Screen = {
    el: menus.page(
      'Ключ от города',
      'apxa-races',
      info,
      tabs,
      list,
      menus.button('Назад', () => menus.pop()),
    ),
    frame() {
      const { veh, traffic } = g;
      const { draws, tris } = ui.painter.renderer.gpu.stats;
      info.textContent = `${Math.round(veh.x)}, ${Math.round(veh.z)} · машин ${traffic.cars.length} · рисунков ${draws}, граней ${Math.round(tris / 1000)} тыс.`;
    },
    tab(way) {
      // The length is added so that a step back from the first tab stays in range: with 4 groups,
      // (0 - 1 + 4) % 4 gives 3.
      group = groups[(groups.indexOf(group) + way + groups.length) % groups.length]!;
      draw();
    },
  };
  const draw = () => {
    tabs.replaceChildren(
      ...groups.map((name) => {
        const tab = menus.button(name, () => {
          group = name;
          draw();
        });
        tab.classList.toggle('apxa-on', name === group);
        return tab;
      }),
    );
    if (group === 'Метка') {
      const { waypoint } = g;
      list.replaceChildren(
        waypoint
          ? menus.button('К метке на карте', () => go({ group, name: 'Метка на карте', ...waypoint }))
          : make('p', '', 'Метка не поставлена — откройте карту (M) и нажмите Enter'),
      );
    } else
      list.replaceChildren(
        ...spots.filter((spot) => spot.group === group).map((spot) => menus.button(spot.name, () => go(spot))),
      );
    // False on the first draw, which comes before the push; later draws replace the focused
    // button, so focus must be found anew.
    if (menus.top === scr) menus.autoFocus(scr, false);
  };
  draw();
  menus.push(scr);
}
