import { pick as pickOf } from '#lib/random.ts';
import { GameMap } from '../rules/map.ts';
import { HERO_ORDER, HEROES } from '../tables/heroes.ts';
import type { UI } from '../ui.ts';
import { buildIcons } from '../view/ability-icons.ts';
import { buildTerrain } from '../view/terrain.ts';

/** Bots choose what their team still lacks, one after the other. */
export function updatePick(ui: UI, seconds: number): void {
  ui.pickTimer -= seconds;
  ui.pickT += seconds;
  const open = ui.pickSlots.filter(({ hero }) => !hero);
  if (!ui.picked && ui.pickTimer <= 0) {
    if (ui.pickTaken[ui.sel.hero])
      ui.sel = {
        ...ui.sel,
        hero: pickOf(
          ui.chance,
          HERO_ORDER.filter((id) => !ui.pickTaken[id]),
        ),
      };
    ui.confirmPick();
  }
  const bots = open.filter(({ bot }) => bot);
  // Whoever has chosen does not wait long for the others.
  if (ui.pickT > (ui.picked ? 0.28 : 3.4) && bots.length > (ui.picked ? 0 : 3)) {
    ui.pickT = 0;
    const slot = pickOf(ui.chance, bots);
    const own = ui.pickSlots
      .filter(({ team, hero }) => team === slot.team && hero)
      .map(({ hero }) => HEROES[hero!]!.roles[0]);
    const free = HERO_ORDER.filter((id) => !ui.pickTaken[id] && (ui.picked || id !== ui.sel.hero));
    const wanted = free.filter((id) => !own.includes(HEROES[id]!.roles[0]!));
    const hero = pickOf(ui.chance, wanted.length ? wanted : free);
    Object.assign(slot, { hero, model: ui.botModel(hero), shown: true });
    ui.pickTaken[hero] = slot.name;
    ui.audio.play('hover');
  }
  if (open.length > 0) return;
  ui.waitsToLoad += seconds;
  if (ui.waitsToLoad > 1) ui.startLoading();
}

/** What must be ready before the horn, in steps between which the bar moves. */
export function planLoading(ui: UI): (() => void)[] {
  const { sprites } = ui.R;
  return [
    () => {
      if (!ui.A.tex) ui.map0 = new GameMap();
    },
    () => {
      if (!ui.A.tex) ui.A.tex = buildTerrain(ui.map0!);
    },
    () => {
      ui.A.mini = undefined;
      ui.A.icons ??= buildIcons();
    },
    () => {
      const models = ui.pickSlots.map(({ model }) => model!);
      for (const model of models)
        for (let turn = 0; turn < 8; turn++) sprites.get(model, (turn * Math.PI) / 4, 'idle', 0);
    },
    () => {
      for (const team of [0, 1]) {
        for (const tier of [1, 2, 3, 4]) sprites.static(`tower_${team}_${tier}`, 1.9);
        for (const variant of [0, 1, 2, 3]) sprites.static(`tree_${team}_${variant}`, 0.8 + variant);
      }
    },
    () => ui.newGame(),
  ];
}
