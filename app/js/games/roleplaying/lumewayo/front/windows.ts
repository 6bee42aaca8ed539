/*
 * Draws the windows over the play: talk, errands, loot, trade, travel, company, log, map and
 * skills, and also the bag and what the hero wears. `drawOverlays` draws the bag, closes the open
 * window if its partner is gone or too far, and otherwise calls the painter for its type. Painters
 * read the world and the hero's sheet afresh at each call and do not write to them; wishes go out
 * through `ui.cmd` and `ui.deed`. The bag looks at the open window too, since a vendor in it
 * changes what a right click does. `drawChar` stands apart and hands its caller the place for the
 * figure.
 */
import { stat } from '../rules/auras.ts';
import { FIGHT, flat, MAX_LEVEL, MAX_QUESTS } from '../rules/base.ts';
import { learnPrice } from '../rules/casting.ts';
import { buyPrice, repairCost, sellPrice, setBonus } from '../rules/gear.ts';
import { goalNeed, goalProgress, npcQuests, questReady } from '../rules/quest-rules.ts';
import { anchorNear } from '../rules/services.ts';
import { questXp } from '../rules/sheet.ts';
import { abilitiesOf } from '../tables/abilities.ts';
import { ANCHORS } from '../tables/anchors.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { GEAR_NAMES, GEAR_SLOTS, ITEMS, QUALITY, SETS } from '../tables/items.ts';
import { PATHS, type PathId, RACES } from '../tables/paths.ts';
import { isPerson, npcName } from '../tables/people.ts';
import { QUESTS, THREADS } from '../tables/quests.ts';
import { LIFT_ZONES, TRAVEL, ZONES, zoneName } from '../tables/zones.ts';
import type { UI } from '../ui.ts';
import { MODEL_IDS } from '../view/stand.ts';
import type { Slot } from './bar.ts';
import { abilityTip } from './hints.ts';
import { itemTip } from './hud.ts';
import { drawArrow, drawZonePlan, mapTransform } from './plan.ts';
import { drawPoints } from './play-hud.ts';
import { spoken } from './texts.ts';
import { placeOf, whereIs } from './where.ts';

export type WindowType = 'npc' | 'quest' | 'loot' | 'vendor' | 'lift' | 'anchor' | 'party' | 'log' | 'map' | 'skills';
export interface Win {
  type: WindowType;
  uid: number;
  x: number;
  y: number;
  /** The errand that is read, or the line that somebody says. */
  quest?: string;
  said?: string;
}

const credits = (count: number): string => `${count} кр.`;
/**
 * The star becomes the first letter of the path, so one reward can differ by path: for bulwark,
 * `coat_*` would become `coat_b`. Only the first star is replaced.
 */
const rewardOf = (id: string, path: string): string => id.replace('*', path[0]!);

/** What a group is missing. */
function adviceFor(paths: readonly PathId[]): string {
  // The hero's own path is in the list, so a length of one means nobody is picked. The order is
  // the order of need: a group lacking both a healer and a front is told about the healer only.
  if (paths.length === 1) return 'Позовите до трёх. С большими врагами проще, когда есть кому лечить';
  if (!paths.includes('mendwell')) return 'Лечить некому. Позовите латальщика, а то придётся очень быстро бегать';
  if (!paths.includes('bulwark')) return 'Впереди никто не стоит. Заслон бы пригодился';
  return 'Хорошая компания. Чай у всех с собой?';
}

/** One window of each kind, drawn anew in each frame. */
const painters: Readonly<Record<WindowType, (ui: UI, win: Win, w: number, h: number) => void>> = {
  npc(ui, win, w) {
    const npc = ui.world.byUid(win.uid);
    if (npc?.kind !== 'npc') return;
    const { hud, hero } = ui;
    const offers = npcQuests(hero.sheet, npc.id);
    const def = ui.world.zone.npcs.find(({ id }) => id === npc.id);
    // Somebody teaches either all paths or one, and the row appears only if the hero's path is
    // meant.
    const trains = def?.trains && (def.trains === 'all' || def.trains === hero.path);
    const width = Math.min(400, w - 20);
    const lines = hud.wrapCount(win.said ?? '', width - 92);
    // Must match the rows drawn below, or the last one leaves the frame. Two errands and a shop
    // without teaching give 2 + 1 + 0 + 1 = 4, the last being the farewell.
    const rows = offers.length + Number(Boolean(def?.stock)) + Number(Boolean(trains)) + 1;
    // The 56 keep room for the portrait when little is said. The same term sets `top` below, so
    // both have to change together.
    const height = 60 + Math.max(56, lines * 14 + 10) + rows * 30;
    const [x, y] = [w / 2 - width / 2, 110];
    hud.winFrame(x, y, width, height, npc.name, () => ui.closeWin());
    npcPortrait(ui, x + 40, y + 64, 26, npc.look);
    hud.wrapText(win.said ?? '', x + 80, y + 42, width - 92, '#ffffff');
    let top = y + 46 + Math.max(56, lines * 14 + 10);
    // Moves the shared `top` by the 30 that `height` reckons for each row.
    const row = (label: string, isLit: boolean, act: () => void) => {
      hud.button(x + 14, top, width - 28, 24, label, isLit, act);
      top += 30;
    };
    // Enter brings to an end before it begins.
    const main = offers.find(({ state }) => state === 'ready') ?? offers.find(({ state }) => state === 'offer');
    const signs = { ready: '? ', offer: '! ', active: '… ', later: '' };
    // Errands for later are listed with the level they need, but a click on them does nothing.
    // Only `main` is lit.
    for (const { id, state } of offers)
      row(
        signs[state] + QUESTS[id]!.name + (state === 'later' ? ` (с ${QUESTS[id]!.lvl} уровня)` : ''),
        id === main?.id,
        () => state !== 'later' && ui.openQuest(id, win.uid),
      );
    if (trains) row('Научи меня чему-нибудь', false, () => ui.openSkills(win.uid));
    if (def?.stock) row(npc.repair ? 'Покажи товар и почини' : 'Покажи товар', false, () => ui.openVendor(win.uid));
    // Lit when no errand is, so there is always a lit answer.
    row('Пока!', !main, () => ui.closeWin());
  },

  quest(ui, { quest: id = '', uid }, w, h) {
    const quest = QUESTS[id]!;
    const { hud, hero } = ui;
    const { sheet } = hero;
    // Being in the sheet is enough, whatever the progress.
    const isActive = id in sheet.quests;
    const isReady = questReady(sheet, id);
    const npc = ui.world.byUid(uid);
    const isTaker = npc?.kind === 'npc' && npc.id === quest.turnIn;
    // Before it is taken the offer is read. After that the closing words need both a finished
    // errand and the right npc; ready but read elsewhere, it still gives the waiting text.
    const text = spoken(isActive ? (isReady && isTaker ? quest.done : quest.wait) : quest.offer, sheet);
    const width = Math.min(430, w - 20);
    const lines = hud.wrapCount(text, width - 94, 13);
    const goals = quest.goals.length;
    const rewards = (quest.rewards ?? []).map((reward) => rewardOf(reward, sheet.path));
    // Rewards add 38 for their row of slots, and each goal 31 for its line and its place beneath.
    // Two goals, rewards and three lines of text make 190 + 48 + 62 = 300.
    const height = (rewards.length ? 190 : 152) + Math.max(48, lines * 14) + goals * 31;
    // Leaves 90 free below where it can, but never starts above 8: a window of 300 starts at 90 on
    // a screen of 600 and at 30 on one of 420.
    const [x, y] = [w / 2 - width / 2, Math.max(8, Math.min(90, h - height - 90))];
    hud.winFrame(x, y, width, height, quest.name, () => ui.closeWin());
    // Once all is done, the face is that of whoever waits for the news, no longer the giver's.
    npcPortrait(ui, x + 40, y + 62, 26, isActive && isReady ? quest.turnIn : quest.giver);
    hud.text(
      `${THREADS[quest.thread]} · уровень ${quest.lvl}${quest.isGroup ? ' · лучше с друзьями' : ''}`,
      x + 80,
      y + 34,
      '#a8b0c8',
      { size: 10 },
    );
    hud.wrapText(text, x + 80, y + 50, width - 94, '#ffffff', 13);
    let top = y + 58 + Math.max(48, lines * 14);
    for (const [at, goal] of quest.goals.entries()) {
      // An errand not yet taken has no progress in the sheet, so it counts as 0.
      const [have, need] = [isActive ? goalProgress(sheet, id, at) : 0, goalNeed(goal)];
      hud.text(
        `${quest.isInOrder ? `${at + 1}.` : '•'} ${goal.text}${need > 1 ? ` ${have}/${need}` : ''}`,
        x + 20,
        top,
        have >= need ? '#a0ffb0' : '#f0d890',
      );
      // The giver is passed on so that, of several places, one in the giver's own zone is named.
      hud.text(placeOf(goal, quest.giver), x + 32, top + 15, '#a8b0c8', { size: 10 });
      top += 31;
    }
    hud.text(`Рассказать: ${npcName(quest.turnIn)}, ${whereIs(quest.turnIn)}`, x + 20, top + 2, '#c8d0e0', {
      size: 11,
    });
    top += 17;
    // At the highest level experience is not mentioned. `share` scales it and counts as 1 when
    // absent.
    const xp = hero.lvl < MAX_LEVEL ? `, опыт ${Math.round(questXp(quest.lvl) * (quest.share ?? 1))}` : '';
    // Without a sum of its own an errand of level 5 pays 4 + 15 = 19.
    hud.text(`Награда: ${credits(quest.credits ?? 4 + 3 * quest.lvl)}${xp}`, x + 20, top + 6, '#c8d0e0', { size: 11 });
    // Given no `act`, these slots only show what the thing is.
    for (const [at, item] of rewards.entries()) itemSlot(ui, [x + 20 + at * 42, top + 24, 36], { id: item, n: 1 });
    const bottom = y + height - 36;
    const main = (label: string, act: () => void) => hud.button(x + width - 190, bottom, 176, 26, label, true, act);
    // Three states share one place: take it, hand it in, or just close. Handing in is offered only
    // in front of the npc who takes it.
    if (!isActive) main('Берусь', () => ui.deed({ t: 'accept', q: id }));
    else if (isReady && isTaker) main('Готово!', () => ui.deed({ t: 'turnIn', q: id }));
    else main('Понятно', () => ui.closeWin());
    // Hiding and giving up go away at the moment of handing in.
    if (isActive && !(isReady && isTaker)) {
      const hidden = ui.bar.heroUi().untracked.includes(id);
      // `hidden` is passed as it is: for a hidden errand it is true and asks for it to be shown,
      // for a shown one false.
      hud.button(x + 14, bottom, 110, 26, hidden ? 'Показывать' : 'Не показывать', false, () =>
        ui.bar.track(id, hidden),
      );
      hud.button(x + 130, bottom, 90, 26, 'Отказаться', false, () => ui.deed({ t: 'abandon', q: id }));
    }
  },

  loot(ui, { uid, x, y }) {
    const foe = ui.world.byUid(uid);
    // Loot is kept by hero, so one sees just one's own share.
    const found = foe?.kind === 'foe' ? (foe.loot?.[ui.hero.uid] ?? []) : [];
    // The window closes itself once the last thing is taken, or the foe is gone. It happens in the
    // middle of drawing, which is why `drawOverlays` looks at `ui.win` again afterwards.
    if (!found.length) {
      ui.closeWin();
      return;
    }
    const { hud } = ui;
    const height = 74 + found.length * 38;
    // Opens where `win` says, but is pushed back from the right and lower edges so that all of it
    // stays visible.
    const [left, top] = [Math.min(x, hud.w - 240), Math.min(y, hud.h - height - 10)];
    hud.winFrame(left, top, 230, height, 'Добыча', () => ui.closeWin());
    for (const [at, { id, n }] of found.entries()) {
      // No `act` here: a slot only shows its tip, and the button below takes everything at once.
      itemSlot(ui, [left + 12, top + 34 + at * 38, 32], { id, n });
      hud.text(ITEMS[id]!.name, left + 52, top + 43 + at * 38, QUALITY[ITEMS[id]!.q]!.colour, { size: 11 });
    }
    hud.button(left + 12, top + height - 34, 206, 24, 'Забрать всё', true, () => ui.cmd({ t: 'loot', uid }));
  },

  vendor(ui, { uid }, _w, h) {
    const npc = ui.world.byUid(uid);
    if (npc?.kind !== 'npc') return;
    const { hud, hero } = ui;
    const stock = ui.world.zone.npcs.find(({ id }) => id === npc.id)?.stock ?? [];
    const { buyback, credits: purse } = hero.sheet;
    // The 48 more are for the row of things that can be bought back.
    const height = Math.min(h - 60, 100 + stock.length * 32 + (buyback.length ? 48 : 0));
    const [x, y] = [14, 40];
    hud.winFrame(x, y, 330, height, npc.name, () => ui.closeWin());
    for (const [at, id] of stock.entries()) {
      const top = y + 34 + at * 32;
      itemSlot(ui, [x + 12, top, 28], { id, n: 1 });
      hud.text(ITEMS[id]!.name, x + 48, top + 8, QUALITY[ITEMS[id]!.q]!.colour, { size: 11 });
      // The light only tells whether the purse suffices.
      const price = buyPrice(id);
      hud.button(x + 236, top + 2, 80, 24, credits(price), purse >= price, () => ui.cmd({ t: 'buy', uid, item: id }));
    }
    let top = y + 42 + stock.length * 32;
    hud.text(`У вас ${credits(purse)} Правая кнопка по рюкзаку продаёт`, x + 12, top, '#f0d890', { size: 11 });
    top += 20;
    hud.button(x + 12, top, 150, 24, 'Продать весь хлам', false, () => ui.cmd({ t: 'sellJunk', uid }));
    // A price of 0 means nothing is worn, and the button then says so.
    const price = repairCost(hero.sheet);
    if (npc.repair)
      hud.button(x + 168, top, 150, 24, price ? `Починить всё: ${credits(price)}` : 'Всё целое', price > 0, () =>
        ui.cmd({ t: 'repair', uid }),
      );
    if (!buyback.length) return;
    hud.text('Продали по ошибке? Верните:', x + 12, top + 32, '#a8b0c8', { size: 10 });
    // The command names a thing by its place in the list, so the slots must keep the order of
    // `buyback`; sorting or filtering here would return the wrong one.
    for (const [i, entry] of buyback.entries())
      itemSlot(
        ui,
        [x + 12 + i * 30, top + 46, 27],
        { id: entry.id, n: entry.n },
        () => ui.cmd({ t: 'buyback', uid, i }),
        `Вернуть за ${credits(entry.price)}`,
      );
  },

  lift: (ui, _win, w) => drawLiftWin(ui, w),

  anchor(ui, _win, w) {
    const { hud, hero } = ui;
    // May be undefined: then the title is plain and no entry counts as the place one is at.
    const here = anchorNear(ui.world, hero);
    const known = Object.values(ANCHORS).filter(({ id }) => hero.sheet.anchors[id]);
    // With fewer than two known anchors there is nowhere to go; the frame grows by 20 for the line
    // that says so.
    const isFirst = known.length < 2;
    const height = 84 + known.length * 32 + (isFirst ? 20 : 0);
    const x = w / 2 - 180;
    hud.winFrame(x, 120, 360, height, here ? `Якорь «${here.name}»` : 'Якорь', () => ui.closeWin());
    // Five for each level: at level 8 a journey costs 40.
    hud.text(
      `Дорога стоит ${credits(5 * hero.lvl)} Здесь вас и разбудят, если выйдете посреди боя`,
      x + 12,
      154,
      '#c8d0e0',
      { size: 10 },
    );
    for (const [at, anchor] of known.entries())
      hud.button(
        x + 12,
        174 + at * 32,
        336,
        26,
        `${anchor.name} · ${zoneName(anchor.zone)}${anchor.id === here?.id ? ' (вы здесь)' : ''}`,
        anchor.id !== here?.id,
        () => ui.deed({ t: 'anchorGo', to: anchor.id }),
      );
    if (isFirst)
      hud.text(
        'Ехать некуда: другие якоря запомнятся, когда пройдёте мимо',
        x + 12,
        180 + known.length * 32,
        '#f0d890',
        {
          size: 11,
        },
      );
  },

  party(ui, _win, w) {
    const { hud, hero } = ui;
    // A name found here by the companion's id goes before the one in the table.
    const names = ui.friendNames();
    const ids = Object.keys(COMPANIONS);
    const width = Math.min(470, w - 16);
    const x = w / 2 - width / 2;
    hud.winFrame(x, 46, width, 92 + ids.length * 56, 'Ищем компанию', () => ui.closeWin());
    for (const [at, id] of ids.entries()) {
      const { path, notice, name } = COMPANIONS[id]!;
      const y = 80 + at * 56;
      const isPicked = ui.picked.includes(id);
      hud.rect(x + 8, y, width - 16, 52, isPicked ? 'rgba(216,191,114,0.22)' : 'rgba(255,255,255,0.05)');
      ui.icons.person(hud, x + 36, y + 26, 18, id);
      hud.text(names[id] ?? name, x + 66, y + 5, '#ffffff', { bold: true });
      // The name is measured in bold, as it is drawn; otherwise the path's name would run into it.
      hud.text(PATHS[path].name, x + 66 + hud.measure(names[id] ?? name, 12, true) + 10, y + 6, PATHS[path].colour, {
        size: 11,
      });
      hud.wrapText(notice, x + 66, y + 21, width - 180, '#c8d0e0', 11);
      // One button both picks and drops, with `ui.pick` deciding which. It is lit only while the
      // companion is free and fewer than three are picked.
      hud.button(
        x + width - 104,
        y + 13,
        90,
        26,
        isPicked ? 'Передумать' : 'Позвать',
        !isPicked && ui.picked.length < 3,
        () => ui.pick(id),
      );
    }
    // The hero goes first, so that a healer looking for company is not told to find one.
    const advice = adviceFor([hero.path, ...ui.picked.map((id) => COMPANIONS[id]!.path)]);
    hud.text(advice, w / 2, 84 + ids.length * 56, '#f0d890', { align: 'center', size: 11 });
    const bottom = 106 + ids.length * 56;
    // Only whoever owns the party can dissolve it.
    if (ui.world.state.party?.owner === hero.uid)
      hud.button(x + 12, bottom, 170, 26, 'Распустить группу', false, () => ui.deed({ t: 'dismiss' }));
    hud.button(x + width - 186, bottom, 172, 26, `Собраться (${ui.picked.length}/3)`, ui.picked.length > 0, () =>
      ui.hire(),
    );
  },

  log(ui, _win, w, h) {
    const { hud, hero } = ui;
    const active = Object.keys(hero.sheet.quests);
    // Ids that the table no longer has are not counted, so the number cannot exceed the total
    // beside it.
    const done = Object.keys(hero.sheet.done).filter((id) => id in QUESTS).length;
    const width = Math.min(420, w - 20);
    const x = w / 2 - width / 2;
    // An empty log still gets the height of one row, for the hint.
    hud.winFrame(
      x,
      50,
      width,
      Math.min(h - 110, 84 + Math.max(1, active.length) * 30),
      `Журнал ${active.length}/${MAX_QUESTS}`,
      () => ui.closeWin(),
    );
    hud.text(`Сделано добрых дел: ${done} из ${Object.keys(QUESTS).length}`, x + 14, 84, '#a8b0c8', { size: 11 });
    // `waiting` is undefined when nobody waits, and the empty object lets both names be undefined
    // as well.
    const { giver, guide } = ui.signs.waiting ?? {};
    const where = guide?.zone ? `, ${guide.zone}` : '';
    const hint = giver ? `пусто. зато ждёт ${npcName(giver)}${where}` : 'пусто. кому-нибудь рядом точно нужен чай';
    if (!active.length) hud.text(hint, x + 14, 106, '#ffffff');
    for (const [at, id] of active.entries()) {
      const isReady = questReady(hero.sheet, id);
      // Opened without an npc, unlike from a talk, so it is there to be read.
      hud.button(
        x + 12,
        102 + at * 30,
        width - 24,
        25,
        `${QUESTS[id]!.name} · ${isReady ? `сдать: ${npcName(QUESTS[id]!.turnIn)}` : THREADS[QUESTS[id]!.thread]}`,
        isReady,
        () => ui.openQuest(id),
      );
    }
  },

  map(ui, _win, w, h) {
    const { hud, world, hero } = ui;
    // The largest square that leaves 40 at the sides and 120 above and below together.
    const size = Math.min(w - 40, h - 120);
    const [x, y] = [w / 2 - size / 2, 34];
    hud.winFrame(x - 8, y - 8, size + 16, size + 42, `Станция «Vessmark»: ${zoneName(world.state.zone)}`, () =>
      ui.closeWin(),
    );
    // Starts 24 lower to leave the title free. The plan, the points and the arrow all use this one
    // transform, so they stay in line with each other.
    const map = mapTransform(x, y + 24, size, size, world.zone);
    drawZonePlan(hud, map, [x, y + 24, size, size], world.zone, world.boxes);
    // A place made of several areas is labelled once, in the middle of the first.
    const names = new Set<string>();
    for (const { name, x0, x1, z0, z1 } of world.zone.areas) {
      if (names.has(name)) continue;
      names.add(name);
      hud.text(name, map.px((x0 + x1) / 2), map.pz((z0 + z1) / 2), 'rgba(240,232,208,0.82)', {
        align: 'center',
        base: 'middle',
        size: 11,
      });
    }
    drawPoints(ui, map, 1);
    // Drawn after the plan and the points, so that the hero is never hidden under them.
    drawArrow(hud, map.px(hero.x), map.pz(hero.z), hero.yaw, 10);
    hud.text(
      '! есть дело   ? ждут рассказа   ◎ ✦ сюда по делу   • красным: у кого то, что ищете   ⚓ якорь',
      w / 2,
      y + size + 18,
      '#c8d0e0',
      { align: 'center', size: 10 },
    );
  },

  skills(ui, { uid }, w, h) {
    const { hud, icons, hero } = ui;
    const list = abilitiesOf(hero.path, hero.race);
    const width = Math.min(440, w - 20);
    // Rows shrink so that the whole list fits: at a height of 600, fifteen abilities get 450 / 15
    // = 30 each instead of 42.
    const row = Math.min(42, Math.floor((h - 150) / list.length));
    const x = w / 2 - width / 2;
    // Nobody is found when the book is opened without a teacher; the title, the label and the hint
    // below depend on it.
    const trainer = ui.world.byUid(uid);
    hud.winFrame(
      x,
      30,
      width,
      66 + list.length * row,
      trainer ? `Учит ${trainer.name}` : `Книга: ${PATHS[hero.path].name}`,
      () => ui.closeWin(),
    );
    for (const [at, ability] of list.entries()) {
      const y = 62 + at * row;
      const isKnown = hero.sheet.learned[ability.id];
      const size = row - 6;
      icons.ability(hud, ability.id, x + 12, y, size, !isKnown);
      // The click itself does nothing. The second callback lifts the ability to be carried to the
      // bar, and only one already learned.
      hud.area(
        x + 12,
        y,
        size,
        size,
        () => {},
        () => isKnown && ui.bar.carry(ability.id),
      );
      // Covers the icon and the text but ends before the button, at width - 118 against its width
      // - 112.
      if (ui.controls.isOver(x + 12, y, width - 130, size))
        hud.showTip(ui.controls.mouse.hx, ui.controls.mouse.hy, abilityTip(ability.id));
      hud.text(ability.name, x + 20 + size, y + 1, isKnown ? '#ffffff' : '#8a90a8', { bold: true });
      // An unlearned ability leaves 112 more free at the right for its button, so its text is cut
      // sooner.
      hud.text(
        hud.fitted(ability.about, width - 36 - size - (isKnown ? 0 : 112), 10),
        x + 20 + size,
        y + 16,
        '#a8b0c8',
        { size: 10 },
      );
      if (isKnown) continue;
      // Needs both a teacher and the level. Without a teacher the label names the level even when
      // the hero has reached it.
      const canLearn = trainer && ability.lvl <= hero.lvl;
      // A price of 0 is falsy, so it reads as free.
      const label = canLearn ? `Выучить: ${learnPrice(ability) || 'даром'}` : `Уровень ${ability.lvl}`;
      hud.button(
        x + width - 112,
        y + 4,
        100,
        24,
        label,
        Boolean(canLearn),
        () => canLearn && ui.cmd({ t: 'learn', ab: ability.id }),
      );
    }
    hud.text(
      trainer
        ? 'Выученное само ложится на панель'
        : 'Перетащите умение на панель внизу. Учат те, у кого это написано над головой',
      x + 12,
      68 + list.length * row,
      '#a8b0c8',
      { size: 10 },
    );
  },
};

/** Who has no face, until he has been photographed. */
const glyphs: Readonly<Record<string, string>> = { terminal: '▣', vendor: '$', robot: '◉', dog: 'ᴥ', creature: '❀' };

/**
 * Takes an npc's look or, from the errand window, its id. People get a face of their own; anything
 * else is shown by its model, with a sign from `glyphs` to stand in, or a dot where the table has
 * none.
 */
function npcPortrait(ui: UI, cx: number, cy: number, r: number, look: string): void {
  if (isPerson(look)) {
    ui.icons.person(ui.hud, cx, cy, r, look);
    return;
  }
  const kind = look === 'shnurok' ? 'dog' : look;
  ui.icons.creature(ui.hud, cx, cy, r, MODEL_IDS[kind], kind === 'vendor' ? 2 : 1.2, glyphs[kind] ?? '•');
}

export function drawLiftWin(ui: UI, w: number): void {
  const { hud, world } = ui;
  const x = w / 2 - 170;
  hud.winFrame(x, 150, 340, 52 + 36 * LIFT_ZONES.length, 'Космический лифт', () => ui.closeWin());
  for (const [at, zone] of LIFT_ZONES.entries()) {
    const isHere = zone === world.state.zone;
    // A zone can be reached if `TRAVEL` has an entry for it and one is not there already. In the
    // label, being there goes before being under repair.
    const isOpen = Boolean(TRAVEL[zone]) && !isHere;
    const mark = isHere ? ' (вы здесь)' : TRAVEL[zone] ? '' : ' (на ремонте)';
    hud.button(
      x + 12,
      190 + at * 36,
      316,
      28,
      ZONES[zone]!.name.replace('Станция «Vessmark»: ', '') + mark,
      isOpen,
      () => ui.deed({ t: 'lift', zone }),
    );
  }
}

/** A thing in a square: what it is, when one points at it, and what a click does. */
export function itemSlot(
  ui: UI,
  [x, y, size]: readonly [x: number, y: number, size: number],
  { id, n, dur }: { id: string; n: number; dur?: number | undefined },
  act?: (isRight: boolean) => void,
  price?: string,
): void {
  const { hud, hero } = ui;
  const { mouse } = ui.controls;
  // Torn means exactly 0. A thing without `dur` does not wear out and is never shown as torn.
  ui.icons.thing(hud, [x, y, size], { id, count: n, isTorn: dur === 0 });
  // Without `act` no click area is laid, while the tip below works all the same.
  if (act) hud.area(x, y, size, size, act);
  if (ui.controls.isOver(x, y, size, size)) hud.showTip(mouse.hx, mouse.hy, itemTip(hero.sheet, id, dur, price));
}

function drawBag(ui: UI, w: number, h: number): void {
  const { hud, hero, win } = ui;
  const { sheet } = hero;
  const [columns, size] = [8, 34];
  const rows = Math.ceil(sheet.bag.length / columns);
  // Each slot takes 34 and a gap of 4. A bag of 24 has three rows, so it is 8 * 38 + 20 = 324 wide
  // and 3 * 38 + 66 = 180 high.
  const [width, height] = [columns * (size + 4) + 20, rows * (size + 4) + 66];
  const [x, y] = [w - width - 12, Math.max(40, h - height - 96)];
  hud.winFrame(x, y, width, height, 'Рюкзак', () => ui.closeSide('bag'));
  // 0 stands for no vendor, which turns off selling and its hint below.
  const vendor = win?.type === 'vendor' ? win.uid : 0;
  // Empty slots stay in the list, and commands name a thing by its index here, so nothing may be
  // filtered out. Slot 10 is in the third column of the second row.
  for (const [slot, stack] of sheet.bag.entries()) {
    const [left, top] = [x + 10 + (slot % columns) * (size + 4), y + 34 + Math.floor(slot / columns) * (size + 4)];
    hud.rect(left, top, size, size, 'rgba(8,12,28,0.8)');
    if (!stack) continue;
    const item = ITEMS[stack.id]!;
    // A right click sells only while a vendor is open. Any other click goes by the kind: gear is
    // put on, food is eaten, the rest does nothing. So a left click still dresses the hero in
    // front of a vendor.
    const act = (isRight: boolean) => {
      if (vendor && isRight) ui.cmd({ t: 'sell', uid: vendor, slot });
      else if (item.kind === 'gear') ui.cmd({ t: 'equip', slot });
      else if (item.kind === 'food') ui.cmd({ t: 'consume', slot });
    };
    // With a vendor open, the price is that of the whole stack: three things at 5 each show 15.
    const hint = vendor
      ? `Продать за ${credits(sellPrice(stack.id) * stack.n)}: правая кнопка`
      : item.kind === 'gear'
        ? 'Щёлкните, чтобы надеть'
        : item.kind === 'food'
          ? 'Щёлкните, чтобы съесть'
          : undefined;
    itemSlot(ui, [left, top, size], { id: stack.id, n: stack.n, dur: stack.dur }, act, hint);
  }
  hud.text(`${credits(sheet.credits)}`, x + 12, y + height - 22, '#f0d890', { bold: true });
}

/** What one wears; in the middle stays room for whoever wears it. */
export function drawChar(ui: UI, h: number): Slot {
  const { hud, hero } = ui;
  const { sheet } = hero;
  const [x, y] = [12, 74];
  const width = 316;
  const height = Math.min(424, h - 160);
  hud.winFrame(
    x,
    y,
    width,
    height,
    `${hero.name}, ${RACES[hero.race].name.toLowerCase()}, ${PATHS[hero.path].name.toLowerCase()}`,
    () => ui.closeSide('char'),
  );
  const mirror = { x: x + 62, y: y + 34, w: 192, h: 230 };
  // Must follow `winFrame`, whose background it wipes from this rectangle. The caller gets the
  // same rectangle back, so what it puts there and the hole agree.
  hud.pen.clearRect(mirror.x, mirror.y, mirror.w, mirror.h);
  for (const [at, slot] of GEAR_SLOTS.entries()) {
    // The first three slots go down the left side, the others down the right: index 4 is on the
    // right, in the second row.
    const [left, top] = [at < 3 ? x + 12 : x + width - 52, y + 40 + (at % 3) * 62];
    const worn = sheet.gear[slot];
    // Takes only the last word of the slot's name.
    hud.text(GEAR_NAMES[slot]!.split(' ').at(-1)!, left + 20, top + 42, '#a8b0c8', { size: 9, align: 'center' });
    if (worn)
      itemSlot(
        ui,
        [left, top, 40],
        { id: worn.id, n: 1, dur: worn.dur },
        () => ui.cmd({ t: 'unequip', gear: slot }),
        'Щёлкните, чтобы снять',
      );
    else hud.rect(left, top, 40, 40, 'rgba(8,12,28,0.8)');
  }
  let top = y + 272;
  // Moves the shared `top` by 16, so lines for sets can be added below without reckoning their
  // place.
  const line = (name: string, value: string, colour = '#ffffff') => {
    hud.text(name, x + 16, top, '#a8b0c8', { size: 11 });
    hud.text(value, x + width - 16, top, colour, { size: 11, align: 'right', bold: true });
    top += 16;
  };
  line('Здоровье', String(Math.round(stat(hero, 'maxHp'))));
  line('Атака', String(Math.round(stat(hero, 'atk'))));
  // The share of harm held off grows ever more slowly: a defence of 25 gives 100 - 10000 / 125 =
  // 20%, one of 100 gives 50%, and 100% is never reached.
  line('Защита', `${Math.round(stat(hero, 'def'))} (${Math.round(100 - 10000 / (100 + stat(hero, 'def')))}%)`);
  line('Усмирено врагов', String(sheet.kills));
  // A set counts from two pieces, and four double its bonus: 0.05 shows 5% with two or three and
  // 10% with four.
  for (const [set, count] of Object.entries(setBonus(sheet).pieces))
    if (count > 1)
      line(
        `Набор «${SETS[set]!.name}» ${count}/4`,
        `+${Math.round(SETS[set]!.bonus * (count >= 4 ? 200 : 100))}% атаки`,
        '#a0ffb0',
      );
  return mirror;
}

export function drawOverlays(ui: UI, w: number, h: number): void {
  // Comes before the check for a window, so the bag shows without one, and a window lies over it.
  if (ui.bagOpen) drawBag(ui, w, h);
  const { win, world, hero } = ui;
  if (!win) return;
  // Windows without a partner have no `uid` and skip this. Loot skips it as well, because its
  // painter closes the window by itself. The distance allowed is that for talking plus the
  // partner's radius and 3 more, so a small step away does not end a talk.
  if (win.uid && win.type !== 'loot') {
    const actor = world.byUid(win.uid);
    if (!actor || flat(actor, hero) > FIGHT.talk + actor.r + 3) {
      ui.closeWin();
      return;
    }
  }
  painters[win.type](ui, win, w, h);
  // Reads `ui.win` again instead of the `win` from above, because the painter may just have closed
  // it.
  if (ui.win) ui.hud.lightClosing();
}
