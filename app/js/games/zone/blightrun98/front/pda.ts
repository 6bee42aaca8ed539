// The device on the arm: map, tasks, diary and rank.
import type { Line } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { levelOf } from '../places/levels.ts';
import { clockText, dayOf } from '../rules/daylight.ts';
import { FACTIONS } from '../rules/tables.ts';
import { markers } from '../story/hooks.ts';
import { QUESTS } from '../story/quests.ts';
import { paintMap } from './map.ts';
import { t } from './texts.ts';
import type { Windows } from './windows.ts';

export type PdaPage = 'map' | 'tasks' | 'diary' | 'rank';

export function showPda(windows: Windows, tab: PdaPage = 'map'): void {
  const { g } = windows;
  const root = make('div', 'blr98-pda');
  const show = (name: typeof tab) => {
    const tabs = (['map', 'tasks', 'diary', 'rank'] as const).map((one) =>
      windows.button(windows.say(t[one]), () => show(one), one === name ? 'chosen' : ''),
    );
    root.replaceChildren(
      make('nav', '', ...tabs, make('span', '', `${dayOf(g.time)}.11.1998 ${clockText(g.time)}`)),
      page(windows, name, () => show(name)),
    );
    tabs.find(({ className }) => className === 'chosen')!.focus();
  };
  show(tab);
  windows.open(
    'pda',
    {
      title: g.def.name,
      key: 'pda',
      body: () => root,
      actions: [{ label: t.close, act: () => windows.close() }],
      escape: () => windows.close(),
    },
    'blr98-wide',
  );
}

function page(windows: Windows, name: PdaPage, again: () => void): HTMLElement {
  const { g } = windows;
  if (name === 'map') {
    const canvas = make('canvas', 'blr98-map');
    paintMap(g, canvas);
    return canvas;
  }
  if (name === 'tasks') return tasks(windows, again);
  if (name === 'diary') {
    const entries = [
      ...g.diary.map(({ text, t: at }) => ({ at, text: g.inLanguage(text), who: '' })),
      ...g.news.map(({ from, text, t: at }) => ({
        at,
        text: windows.ui.withKeys(g.inLanguage(text)),
        who: `${g.inLanguage(from)}: `,
      })),
    ];
    const list = entries.sort((a, b) => b.at - a.at).slice(0, 60);
    return make(
      'div',
      'blr98-list',
      ...list.map(({ at, text, who }) =>
        make('p', '', make('small', '', `${dayOf(at)}.11 ${clockText(at)} `), make('b', '', who), text),
      ),
    );
  }
  const { stats, flags } = g;
  const rows: [Line, string][] = [
    [t.rankName, g.inLanguage(g.rank().name)],
    [t.rating, `${stats.rating}`],
    [t.arts, `${stats.arts}`],
    [t.stashes, `${stats.stashes}`],
    [t.mutants, `${stats.mutants}`],
    [t.kills, `${stats.kills}`],
    [t.bolts, `${stats.bolts}`],
    [t.walked, (stats.walked / 1000).toLocaleString(g.lang, { minimumFractionDigits: 1, maximumFractionDigits: 1 })],
    ...(flags.yesterdays ? [[t.yesterdays, `${flags.yesterdays}`] as [Line, string]] : []),
    ...Object.entries(g.goodwill).map(([id, value]): [Line, string] => [
      FACTIONS[id] ?? id,
      value <= -300 ? windows.say(t.enemy) : value >= 300 ? windows.say(t.friend) : `${value > 0 ? '+' : ''}${value}`,
    ]),
  ];
  return make(
    'dl',
    'blr98-list',
    ...rows.flatMap(([label, value]) => [make('dt', '', windows.say(label)), make('dd', '', value)]),
  );
}

function tasks(windows: Windows, again: () => void): HTMLElement {
  const { g } = windows;
  const list = [...g.questOrder]
    .reverse()
    .sort((a, b) => Number(g.quests[a]!.state !== 'active') - Number(g.quests[b]!.state !== 'active'));
  if (list.length === 0) return make('p', '', windows.say(t.noTasks));
  const places = markers(g);
  return make(
    'div',
    'blr98-list',
    ...list.map((id) => {
      const { state, stage } = g.quests[id]!;
      const { title, main, stages } = QUESTS[id]!;
      const isOpen = state === 'active';
      const elsewhere = places.find(
        ({ q, level }) => q === id && level && !places.some((one) => one.q === id && one.x !== undefined),
      );
      const follow = windows.button(windows.say(t.follow), () => {
        g.activeQuest = id;
        again();
      });
      const entry = make(
        'article',
        `${isOpen ? '' : 'done'} ${g.activeQuest === id ? 'chosen' : ''}`,
        make('h3', main ? 'main' : '', `${isOpen ? '☐' : '☑'} ${g.inLanguage(title)}`),
      );
      if (isOpen) entry.append(make('p', '', g.inLanguage(stages[stage]!.text)));
      if (elsewhere?.level)
        entry.append(make('small', '', `${windows.say(t.otherLevel)} ${g.inLanguage(levelOf(elsewhere.level).name)}`));
      if (isOpen && g.activeQuest !== id) entry.append(follow);
      return entry;
    }),
  );
}
