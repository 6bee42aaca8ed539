import type { Menu, MenuLine } from '#kits/games/screens.ts';
import type { Line } from '#kits/games/words.ts';
import { levels } from '../levels/levels.ts';
import { skills } from '../rules/tables.ts';
import { cortexa } from '../texts/cortexa.ts';
import { t } from '../texts/texts.ts';
import { grouped, tall, wrap } from '../view/hud.ts';
import { readPlace } from './save.ts';
import type { UI } from './ui.ts';

const back = (ui: UI): MenuLine => ({ label: t.back, act: () => ui.menu.back() });
const to = (ui: UI, label: Line, id: string): MenuLine => ({ label, act: () => ui.openMenu(id) });

function settings(ui: UI): MenuLine[] {
  const { options } = ui;
  const heard = () => ui.audio.setVolumes(ui.volumes);
  const level = (key: 'effects' | 'music' | 'mouse' | 'light', label: Line): MenuLine => ({
    label,
    value: () => `${options.values[key]}`,
    step(side) {
      options.change({ [key]: Math.min(10, Math.max(0, options.values[key] + side)) });
      heard();
    },
  });
  const flag = (key: 'shadows' | 'invert' | 'calm' | 'left', label: Line): MenuLine => ({
    label,
    value: () => (options.values[key] ? t.yes : t.no),
    step: () => void options.change({ [key]: !options.values[key] }),
  });
  const sizes = ['low', 'middle', 'high', 'full'] as const;
  return [
    level('effects', t.effects),
    level('music', t.music),
    level('mouse', t.mouse),
    flag('invert', t.invert),
    level('light', t.light),
    {
      label: t.res,
      value: () => t[options.values.res],
      step(side) {
        const at = (sizes.indexOf(options.values.res) + side + sizes.length) % sizes.length;
        options.change({ res: sizes[at]! });
        ui.stage.show(ui.picture);
      },
    },
    ...[flag('shadows', t.shadows), flag('calm', t.calm)],
    ...(ui.touch ? [flag('left', t.left)] : []),
  ];
}

/** The last messages, each broken into lines that fit. */
function journal(ui: UI): MenuLine[] {
  const pen = ui.stage.hud.getContext('2d')!;
  pen.font = 'bold 14px "Trebuchet MS", "Liberation Sans", sans-serif';
  const width = Math.min(440, ui.width - 40);
  const lines: string[] = [];
  for (const line of ui.hearsay.log.toReversed()) {
    const words = wrap(pen, `— ${ui.words.say(cortexa[line]!)}`, width);
    if (lines.length + words.length > tall / 40) break; // What would begin in the middle is left out.
    lines.unshift(...words);
  }
  return lines.length ? lines.map((label) => ({ label })) : [{ label: t.emptyLog }];
}

/** Every menu by its name. The last line always leads back. */
export const menus: Readonly<Record<string, (ui: UI) => Menu>> = {
  main(ui) {
    const { unlocked } = ui.save;
    const { bookmark, evenings } = ui;
    const report = window.Ferrow98Report;
    const { onExit } = ui.stage.host;
    return {
      lines: [
        ...(bookmark.isThere ? [{ label: t.continue, act: () => bookmark.goOn() }] : []),
        to(ui, t.newGame, 'skill'),
        ...(unlocked > 0 ? [to(ui, t.levels, 'levels')] : []),
        ...(evenings.list.length > 1
          ? [{ label: t.load, act: () => ui.panels.load(evenings, (one) => ui.goTo(readPlace(one))) }]
          : []),
        to(ui, t.options, 'options'),
        { label: t.controls, act: () => ui.panels.keys() },
        ...(report ? [{ label: t.report, act: () => report.open() }] : []),
        ...(onExit ? [{ label: t.quit, act: () => onExit() }] : []),
      ],
    };
  },
  skill: (ui) => ({
    title: t.skill,
    chosen: ui.save.skill * 2,
    lines: [
      ...skills.flatMap(({ name, about }, skill): MenuLine[] => [
        { label: name, act: () => ui.bookmark.begin(() => ui.startLevel({ level: 0, skill })) },
        { label: about },
      ]),
      back(ui),
    ],
  }),
  levels: (ui) => ({
    title: t.levels,
    lines: [
      ...levels.slice(0, ui.save.unlocked + 1).map(({ name }, level) => ({
        label: name,
        value: () => (ui.save.best[level] ? grouped.format(ui.save.best[level]) : '—'),
        act: () =>
          ui.bookmark.begin(() =>
            ui.startLevel({ level, skill: ui.save.skill, ...(level > 0 && { kept: outfit(level) }) }),
          ),
      })),
      back(ui),
    ],
  }),
  options: (ui) => ({ title: t.options, lines: [...settings(ui), back(ui)] }),
  log: (ui) => ({ title: t.log, chosen: journal(ui).length, lines: [...journal(ui), back(ui)] }),
  pause: (ui) => ({
    title: t.paused,
    lines: [
      ui.state === 'dead'
        ? { label: t.nextTake, act: () => ui.retake() }
        : { label: t.resume, act: () => ui.closeMenu() },
      { label: t.restart, act: () => ui.restartLevel() },
      to(ui, t.log, 'log'),
      to(ui, t.options, 'options'),
      { label: t.controls, act: () => ui.panels.keys() },
      { label: t.title, act: () => ui.leave() },
    ],
  }),
};

/** Whoever begins later has found what lay on the way. */
function outfit(level: number) {
  const found = [
    'shovel',
    'colt',
    'shotgun',
    'tommy',
    'double',
    'launcher',
    'rocket',
    'flamer',
    'laser',
    'cannon',
  ] as const;
  const ammo = { shells: 40, bullets: 160, grenades: 12, rockets: 12, fuel: 120, cells: 120, balls: 6 };
  return { hp: 100, armor: 50, weapons: found.slice(0, level + 2), ammo, dual: true, cur: 'colt' as const, score: 0 };
}
