import { mulberry32, pick as pickOf, shuffled } from '#lib/random.ts';
import { assignRoles, Game, laneOf, type Pick } from '../rules/game.ts';
import { Lesson } from '../rules/lesson.ts';
import { GameMap } from '../rules/map.ts';
import type { Unit } from '../rules/types.ts';
import { HERO_ORDER, HEROES } from '../tables/heroes.ts';
import { BOT_NAMES, tips } from '../tables/texts.ts';
import type { PickSlot, UI } from '../ui.ts';
import { buildIcons } from '../view/ability-icons.ts';
import { paintLand } from '../view/terrain.ts';
import { botModel } from './looks.ts';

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
    Object.assign(slot, { hero, model: botModel(ui, hero), shown: true });
    ui.pickTaken[hero] = slot.name;
    ui.audio.play('hover');
  }
  if (open.length > 0) return;
  ui.waitsToLoad += seconds;
  if (ui.waitsToLoad > 1) ui.startLoading();
}

/** The land is painted while somebody reads the menus. */
export function prepareLand(ui: UI): void {
  ui.land.add('land', function* () {
    const steps = paintLand(new GameMap());
    let step = steps.next();
    for (; !step.done; step = steps.next()) yield (ui.landShare = step.value);
    ui.A.tex = step.value;
  });
}

/** What must be ready before the horn, in steps between which the bar moves. */
function planLoading(ui: UI): (() => void)[] {
  const { sprites } = ui.R;
  return [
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

export function startPick(ui: UI): void {
  ui.isLesson = false;
  ui.go('pick');
  ui.pickTaken = {};
  ui.pickTimer = 60;
  ui.pickT = 0;
  ui.waitsToLoad = 0;
  ui.picked = ui.sel.mode === 2;
  const names = shuffled(ui.chance, BOT_NAMES);
  ui.pickSlots = Array.from({ length: 10 }, (_, at) => {
    const team = at < 5 ? 0 : 1;
    const isOwn = ui.sel.mode !== 2 && at === ui.sel.team * 5;
    return { team, bot: !isOwn, name: isOwn ? ui.profile.name : `${names.pop()} [BOT]` };
  });
  if (ui.sel.mode === 1) {
    ui.sel = { ...ui.sel, hero: pickOf(ui.chance, HERO_ORDER) };
    ui.confirmPick();
  }
}

export function confirmPick(ui: UI): boolean {
  const { hero } = ui.sel;
  const slot = ui.pickSlots.find(({ bot }) => !bot);
  if (ui.picked || !slot || ui.pickTaken[hero]) return false;
  Object.assign(slot, { hero, model: ui.lookModel(hero), shown: true });
  ui.pickTaken[hero] = slot.name;
  ui.picked = true;
  ui.select({});
  ui.audio.play('levelup');
  return true;
}

/** One road, a patient friend, and somebody who would rather be elsewhere. */
export function startLesson(ui: UI): void {
  ui.isLesson = true;
  const slot = (team: number, hero: string, name: string, bot: boolean): PickSlot => ({
    team,
    hero,
    name,
    bot,
    shown: true,
    model: ui.lookModel(hero),
  });
  ui.pickSlots = [
    slot(0, 'pyrelle', ui.profile.name, false),
    slot(0, 'kordan', ui.L(['Дядя Кордан', 'Uncle Kordan']), true),
    slot(1, 'twinnow', ui.L(['Кто-то', 'Somebody']), true),
  ];
  ui.startLoading();
}

export function newGame(ui: UI): void {
  const picks: Pick[] = [];
  for (const team of [0, 1]) {
    const slots = ui.pickSlots.filter((slot) => slot.team === team) as (PickSlot & { hero: string })[];
    const ordered = slots.length === 5 ? assignRoles(team, slots) : slots;
    for (const { hero, bot, name } of ordered) picks.push({ team, hero, bot, name: name.replace(' [BOT]', '') });
  }
  ui.looks.clear();
  for (const { hero, model } of ui.pickSlots) if (hero && model) ui.looks.set(hero, model);
  const { diff, cheats } = ui.sel;
  const rng = mulberry32(Math.floor(ui.chance() * 2 ** 31));
  const game = new Game({
    picks,
    rng,
    diff: ui.isLesson ? 0 : diff,
    cheats: !ui.isLesson && cheats,
    isLesson: ui.isLesson,
  });
  ui.g = game;
  ui.player = game.heroes.find((hero) => !hero.bot);
  ui.lesson = ui.isLesson && ui.player ? new Lesson(game, ui.player) : undefined;
  ui.selected = ui.hovered = ui.targeting = ui.reward = ui.chest = ui.followUnit = undefined;
  ui.chats = [];
  ui.feed = [];
  ui.banner = [];
  ui.pings = [];
  ui.endShown = ui.recorded = ui.follow = false;
  ui.R.forget();
  ui.steps.reset();
  ui.screen = 'game';
  ui.overlay = undefined;
  const at = ui.player ?? game.heroes[0]!;
  ui.R.centerOn(at.x, at.y);
  // Until one has won or lost a few times, the view stays with the hero.
  ui.follow = !ui.player || ui.profile.wins + ui.profile.losses < 3;
  ui.audio.playTune('match');
  if (ui.player && !ui.isLesson) showLane(ui, game, ui.player);
}

/** Nobody shall ask in the chat where he is wanted: that leads to answers. */
function showLane(ui: UI, game: Game, player: Unit): void {
  const lane = laneOf(player.team, player.laneRole);
  const tower = game.structs.find((one) => one.team === player.team && one.lane === lane && one.tier === 1);
  if (tower) for (const t of [0, -3, -6]) ui.pings.push({ x: tower.x, y: tower.y, t, color: '#ffe060' });
  const names = {
    top: ['левая', 'the left one'],
    mid: ['средняя', 'the middle one'],
    bot: ['правая', 'the right one'],
  } as const;
  const text = ui.L(['Ваша дорога', 'Your lane']);
  ui.pushChat({
    from: '',
    sys: true,
    text: `${text}: ${ui.L(names[lane])}. ${ui.L(['Башня на ней мигает на карте.', 'Its tower blinks on the map.'])}`,
  });
}

export function startLoading(ui: UI): void {
  ui.go('loading');
  ui.loadI = ui.loadK = 0;
  ui.loadTip = Math.floor(ui.chance() * tips.length);
  ui.loadSteps = planLoading(ui);
}

/** A step in a frame, each after the bar has been seen to move. */
export function updateLoading(ui: UI): void {
  if (!ui.land.isIdle) {
    ui.land.run({ ms: 28 });
    return;
  }
  ui.loadK += 0.34;
  if (ui.loadK < 1) return;
  ui.loadK = 0;
  ui.loadSteps[ui.loadI++]?.();
}
