/*
 * Builds a panel of cheats, in four tabs, for changing the running game by hand. Each tab turns
 * the UI into a list of labelled acts; openDebug shows the chosen tab's list and runs the lit act
 * by key or click. Running an act redraws the whole panel, so the labels are worked out again from
 * the state it has just changed. The chosen tab and row belong to one opening, so the next one
 * starts from the first tab. A game must be under way, because the acts use ui.game without
 * checking it.
 */
import { make } from '#lib/make.ts';
import { giveXP } from '../rules/harm.ts';
import { debugTeleport } from '../rules/player.ts';
import { setStage } from '../rules/quests.ts';
import { passTime } from '../rules/step.ts';
import { nextWeather, WEATHER } from '../rules/weather.ts';
import { QUESTS } from '../story/quests.ts';
import { ITEMS } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import type { OpenPage } from './pages.ts';

interface Act {
  label: string;
  fn(): void;
}
const tabs: readonly { id: string; label: string; acts(ui: UI): Act[] }[] = [
  {
    id: 'player',
    label: 'Игрок',
    acts(ui) {
      const game = ui.game!;
      const { player } = game;
      return [
        { label: `Неуязвимость: ${player.god ? 'да' : 'нет'}`, fn: () => void (player.god = !player.god) },
        { label: 'Вылечить', fn: () => (player.healLimbs(true), (player.hp = player.hpMax), (player.rads = 0)) },
        { label: 'Опыт +1000', fn: () => giveXP(game, 1000, 'отладка') },
        { label: 'Талоны +500', fn: () => player.give('talon', 500) },
        {
          label: 'Всё оружие и патроны',
          fn: () => {
            // Bare hands are left out though they count as a weapon. A kind of ammo comes by 200,
            // a stacking weapon by 5, any other weapon singly.
            for (const { id, cat, stack } of Object.values(ITEMS))
              if ((cat === 'weapon' && id !== 'fist') || cat === 'ammo')
                player.give(id, cat === 'ammo' ? 200 : stack ? 5 : 1);
          },
        },
      ];
    },
  },
  {
    id: 'map',
    label: 'Места',
    acts: (ui) =>
      ui.game!.locations.map(({ name, x, z }) => ({
        label: name,
        fn: () => {
          // When nearest finds no spot, the place's own x and z are used as they are.
          const at = ui.world!.nav.nearest(x, z, 40) ?? [x, z];
          debugTeleport(ui.game!, at[0], at[1]);
          ui.eyes.follow(0);
        },
      })),
  },
  {
    id: 'time',
    label: 'Время',
    acts(ui) {
      const game = ui.game!;
      return [
        ...[1, 6, 24].map((hours) => ({ label: `Прошло ${hours} ч`, fn: () => passTime(game, hours * 60, false) })),
        ...WEATHER.map((one) => ({
          label: `Погода: ${one.name}`,
          // The current weather is a copy, so writing to its fields leaves the WEATHER table as it
          // was. The target is the table entry itself, and wxNext is put 600 ahead of the present
          // game time.
          fn: () => Object.assign(game, { wx: { ...one }, wxTarget: one, wxNext: game.time + 600 }),
        })),
        { label: 'Следующая погода', fn: () => nextWeather(game) },
      ];
    },
  },
  {
    id: 'story',
    label: 'Сюжет',
    acts: (ui) =>
      Object.entries(QUESTS).flatMap(([id, { title, stages }]) => {
        const now = ui.game!.quests[id]?.stage ?? 0;
        // Whole-number keys come out of an object in ascending order, so the first one above now
        // is the nearest stage. With stages 10, 20 and 30 and a quest at 10, the button offers 20.
        // A quest with no record counts as 0, and one at its last stage gets no button.
        const next = Object.keys(stages)
          .map(Number)
          .find((at) => at > now);
        return next ? [{ label: `${title}: ${now} → ${next}`, fn: () => setStage(ui.game!, id, next) }] : [];
      }),
  },
];

export function openDebug(ui: UI): void {
  let [tab, sel] = [0, 0];
  const el = ui.pages.make('zp-debug', '<nav></nav><main class="zp-acts"></main>');
  el.tabIndex = -1;
  const body = el.querySelector('main')!;
  let acts: Act[] = [];
  const render = () => {
    el.querySelector('nav')!.replaceChildren(
      ...tabs.map(({ label }, at) => {
        const one = make('button', at === tab ? 'is-on' : '', label);
        one.type = 'button';
        one.tabIndex = -1;
        // Keeps the press from moving focus to a button that the next render throws away.
        one.addEventListener('mousedown', (event) => event.preventDefault());
        one.addEventListener('click', () => turn(at));
        return one;
      }),
    );
    acts = tabs[tab]!.acts(ui);
    // Tabs differ in length, so the row is brought back within the new list. An empty list leaves
    // 0, which run tolerates.
    sel = Math.max(0, Math.min(sel, acts.length - 1));
    body.replaceChildren(
      ...acts.map(({ label }, at) => {
        const one = make('div', `act${at === sel ? ' is-lit' : ''}`, label);
        one.addEventListener('mouseover', () => {
          if (sel !== at) light(at);
        });
        one.addEventListener('click', () => {
          light(at);
          run();
        });
        return one;
      }),
    );
    body.children[sel]?.scrollIntoView({ block: 'nearest' });
    // The pressed tab is gone, and its keys with it.
    if (!el.contains(document.activeElement)) el.focus({ preventScroll: true });
  };
  const light = (at: number) => {
    sel = at;
    for (const [index, one] of [...body.children].entries()) one.classList.toggle('is-lit', index === sel);
  };
  const run = () => {
    acts[sel]?.fn();
    render();
  };
  const turn = (to: number) => {
    // Wraps at both ends: from tab 0 a step left gives (-1 + 4) % 4 = 3.
    tab = (to + tabs.length) % tabs.length;
    sel = 0;
    ui.audio.uiSound('click');
    render();
  };
  const panel: OpenPage = {
    el,
    key(code) {
      const deeds: Readonly<Record<string, () => void>> = {
        ArrowLeft: () => turn(tab - 1),
        KeyQ: () => turn(tab - 1),
        ArrowRight: () => turn(tab + 1),
        ArrowUp: () => light(Math.max(0, sel - 1)),
        KeyW: () => light(Math.max(0, sel - 1)),
        ArrowDown: () => light(Math.min(acts.length - 1, sel + 1)),
        KeyS: () => light(Math.min(acts.length - 1, sel + 1)),
        Enter: run,
        Space: run,
        F7: () => ui.pages.close(panel),
      };
      deeds[code]?.();
      // True tells the caller that the panel has a use for this key.
      return !!deeds[code];
    },
  };
  const close = make('button', 'zp-btn', 'Закрыть (F7)');
  close.type = 'button';
  close.tabIndex = -1;
  close.addEventListener('click', () => ui.pages.close(panel));
  el.firstElementChild!.append(close);
  ui.pages.open(panel);
  render();
}
