/*
 * Builds the list screens for managing the travellers: who is in the crew, their levels, skills,
 * cones and relics, and the wardrobe with its pets. Each open function shows a ListScreen whose
 * callbacks read the game when they run; deeds change it through the rules modules or the game's
 * own methods and mostly answer with a sound. The crew list leads on to the growth, cone, relic
 * and skill screens, which keep the chosen person's id in their closures. Rows identify things by
 * text, so the uids of cones and relics become strings there and numbers again before a lookup.
 */
import { petPicture } from '../../art/pets.ts';
import { CLASHES } from '../../data/chars.ts';
import { CONES, coneText } from '../../data/cones.ts';
import { ELEMENTS, PATHS, STATS } from '../../data/elements.ts';
import { ITEMS } from '../../data/items.ts';
import { mainValues, RELICS, SLOTS, type Slot, slots, subValues } from '../../data/relics.ts';
import { OUTFITS, PETS } from '../../data/wardrobe.ts';
import * as crew from '../../rules/crew.ts';
import { describe } from '../../rules/describe.ts';
import * as progression from '../../rules/progression.ts';
import type { ConeItem, RelicItem } from '../../rules/state.ts';
import { creditsText, itemName } from '../../rules/talk.ts';
import { elementIds, type StatId } from '../../rules/types.ts';
import type { UI } from '../../ui.ts';
import { elementIcon } from '../battle-view.ts';
import { abilityPicture, conePicture, itemPicture, relicPicture } from '../card-pictures.ts';
import { type Area, type Deed, ListScreen, type Row } from '../list-screen.ts';
import { canvasOf, headPicture, heroPicture, picture } from '../pictures.ts';
import { colours } from '../ui-kit.ts';

const stars = (count: number) => '★'.repeat(count);
const number = (value: number) => String(Math.round(value));
/**
 * Items come first and credits last, joined by commas. Zero credits are left out entirely, so a
 * price of items alone has no trailing part, and a price of nothing gives an empty text.
 */
export const priceText = (items: progression.Items, credits = 0): string =>
  [
    ...Object.entries(items).map(([id, count]) => `${itemName(id)} × ${count}`),
    ...(credits ? [creditsText(credits)] : []),
  ].join(', ');

/**
 * Shared by the phases of people and of cones. The Record type covers each reason progression can
 * give, so a new reason there stops this from compiling until it has a sentence here.
 */
const whys: Readonly<Record<NonNullable<progression.AscInfo['why']>, string>> = {
  max: 'Выше фаз нет.',
  lvl: 'Сначала дойти до потолка этой фазы.',
  tl: 'Не хватает уровня пути: больше ездите.',
  mats: 'Не хватает вещей.',
  credits: 'Не хватает кредитов.',
};

/** Everybody who travels along, whoever is in the crew first. */
const roster = (ui: UI): Row[] => {
  // The state's roster is renamed because this function already bears that name.
  const { party, roster: all } = ui.game!.state;
  // The crew keeps its own order, so the leader stays on top, and the others follow from the
  // highest level down. The filter returns a new array, which is why the sort can work in place
  // without touching the state.
  const order = [
    ...party,
    ...Object.keys(all)
      .filter((id) => !party.includes(id))
      .sort((a, b) => all[b]!.lvl - all[a]!.lvl),
  ];
  return order.map((id) => {
    const { name, rarity } = ui.game!.kitOf(id);
    // Being in the crew decides the colour before rarity does: a five-star member of the crew is
    // gold, a five-star at rest has the plain text colour.
    return {
      id,
      name,
      note: `${all[id]!.guest ? 'гость, ' : ''}ур. ${all[id]!.lvl}`,
      icon: headPicture(id, 26),
      colour: party.includes(id) ? colours.gold : rarity === 5 ? colours.text : '#c8c0e8',
    };
  });
};

/**
 * Shared by the crew and growth screens. It looks up the outfit on each drawing, so the figure
 * wears what the state says at that moment.
 */
function drawFigure(ui: UI, id: string, { x, y }: Area): void {
  const { canvas } = heroPicture(id, 'stand', ui.game!.state.roster[id]?.outfit ?? '', 1.7);
  ui.blocks.pen.drawImage(canvas, x - 38, y - 18);
}

/**
 * The figure takes the left 158 pixels and the text goes right of it. The person must be in the
 * roster: level, cone and relics come from that entry, while the fighting numbers come from
 * specOf.
 */
function drawPerson(ui: UI, id: string, area: Area): void {
  const { blocks, game } = ui;
  const kit = game!.kitOf(id);
  const entry = game!.state.roster[id]!;
  const spec = game!.specOf(id);
  drawFigure(ui, id, area);
  const x = area.x + 158;
  blocks.text(kit.name, x, area.y + 14, { bold: true, serif: true, size: 18, colour: colours.gold });
  blocks.pen.drawImage(elementIcon(kit.elem, 18), x, area.y + 22);
  blocks.text(`${PATHS[kit.path].name}  ${stars(kit.rarity)}`, x + 24, area.y + 36, { colour: ELEMENTS[kit.elem].col });
  blocks.text(`Уровень ${entry.lvl} из ${game!.levelCap(id)}, фаза ${game!.ascOf(id)}`, x, area.y + 56);
  // The last row turns fractions into percentages, and the second one is added on top of a full
  // hit: cr 0.05 and cd 0.5 read as 5% × 150%.
  const rows: [string, string][] = [
    [STATS.hp.name, number(spec.maxHp)],
    [STATS.atk.name, number(spec.stats.atk)],
    [STATS.def.name, number(spec.stats.def)],
    [STATS.spd.name, number(spec.stats.spd)],
    ['В больное место', `${number(spec.stats.cr * 100)}% × ${number(100 + spec.stats.cd * 100)}%`],
  ];
  rows.forEach(([name, value], index) => {
    blocks.text(name, x, area.y + 78 + index * 17, { colour: colours.dim, size: 11 });
    blocks.text(value, area.x + area.width, area.y + 78 + index * 17, { align: 'right' });
  });
  const cone = game!.coneOf(entry.cone);
  // A cone of another path is named in the bad colour. That can come up because the second tab of
  // openConesFor offers cones of all paths.
  blocks.text(cone ? `Конус: ${CONES[cone.id]!.name}` : 'Конуса нет', x, area.y + 170, {
    size: 11,
    colour: cone && CONES[cone.id]!.path !== kit.path ? colours.bad : colours.text,
    most: 190,
  });
  // Slots are 28 wide and 31 apart. The dark square is painted before the relic, so an empty slot
  // still shows as a place to fill.
  slots.forEach((slot, index) => {
    const relic = game!.relicOf(entry.relics[slot]);
    const at = x + index * 31;
    blocks.pen.fillStyle = 'rgba(10,6,28,0.6)';
    blocks.pen.fillRect(at, area.y + 178, 28, 28);
    if (relic) blocks.pen.drawImage(relicPicture(relic.set, slot), at + 1, area.y + 179);
  });
  blocks.wrap(kit.line, area.x, area.y + 236, area.width, { colour: '#d0c8f0', size: 12 });
  // The passenger 'trail' has no hearts, so this line is skipped for that id.
  if (id !== 'trail') {
    // Must lie between 0 and 3, since repeat throws on a negative count. One heart gives one full
    // sign and two hollow ones.
    const hearts = game!.heartOf(id);
    const isReady = game!.confiding.includes(id);
    blocks.text(
      `${'♥'.repeat(hearts)}${'♡'.repeat(3 - hearts)}  ${isReady ? 'хочет что-то сказать за чаем' : `боёв рядом: ${game!.sideBySide(id)}`}`,
      area.x,
      area.y + 270,
      { size: 12, colour: isReady ? colours.gold : '#ff9ac0' },
    );
  }
  if (entry.sol) blocks.text(`Картин Solvarin: ${entry.sol}`, area.x, area.y + 286, { size: 11, colour: '#ffc8e8' });
}

/**
 * The state object is taken once at opening, but party is read from it inside each callback, so
 * the deeds follow whoever is in the crew at that moment.
 */
export function openTeam(ui: UI): void {
  const game = ui.game!;
  const { state } = game;
  ui.show(
    new ListScreen(ui, {
      title: 'Отряд',
      rows: () => roster(ui),
      detail: (row, area) => drawPerson(ui, row.id, area),
      deeds: ({ id }) => {
        const { party } = state;
        const isIn = party.includes(id);
        // Three outcomes: false for somebody already in the crew, undefined when nobody there
        // objects, or the matching CLASHES entry, whose third element is the text to show. Both
        // orders of a pair are tried, so the data needs each pair only once. Only the third
        // outcome bars the way in.
        const clash =
          !isIn &&
          CLASHES.find(
            ([one, other]) => (one === id && party.includes(other)) || (other === id && party.includes(one)),
          );
        // The last one left cannot be sent to rest, so the crew never empties from here. With four
        // aboard the deed stays open under another name and makes the same call, leaving the
        // exchange to callIntoCrew.
        const join: Deed = isIn
          ? { name: 'Пусть отдохнёт', isDisabled: party.length < 2, act: () => crew.sendToRest(game, id) }
          : {
              name: party.length < 4 ? 'В отряд' : 'Вместо последнего',
              label: clash ? clash[2] : undefined,
              isDisabled: clash !== undefined && clash !== false,
              act: () => crew.callIntoCrew(game, id),
            };
        // The flag may be absent, and comparing with true gives a plain boolean for isDisabled.
        // Guests can be looked at and taken along, but their levels, cone and relics are closed.
        const isGuest = state.roster[id]!.guest === true;
        // One extra deed in either case. For 'trail' with a suitcase in the bag it is the change
        // of hold; for everybody else, and for 'trail' without the suitcase, it is leading the
        // crew, which is shut for those at rest and for the present leader.
        const path: Deed[] =
          id === 'trail' && game.itemCount('suitcase') > 0
            ? [
                {
                  name: state.mcPath === 'trail' ? 'Взять чемодан' : 'Взять ручку',
                  label: 'Второй путь пассажира: удар или защита.',
                  act: () => crew.changeHold(game),
                },
              ]
            : [
                {
                  name: 'Вести отряд',
                  isDisabled: !isIn || party[0] === id,
                  act: () => crew.letLead(game, id),
                },
              ];
        return [
          join,
          { name: 'Учить', isDisabled: isGuest, act: () => openGrowth(ui, id) },
          { name: 'Конус', isDisabled: isGuest, act: () => openConesFor(ui, id) },
          { name: 'Реликвии', isDisabled: isGuest, act: () => openRelicsFor(ui, id) },
          { name: 'Навыки', act: () => openTraces(ui, id) },
          ...path,
        ];
      },
    }),
  );
}

/** Books, levels and phases of one of them. */
function openGrowth(ui: UI, id: string): void {
  const game = ui.game!;
  // The progression functions need not answer with the same type, so only truthiness counts: a
  // truthy result plays the given sound, a falsy one plays 'no'.
  const again = (result: unknown, sound: string) => ui.play(result ? sound : 'no');
  ui.show(
    new ListScreen(ui, {
      title: `${game.kitOf(id).name}: учение`,
      // The rows are the kinds of book, not people. A kind the player has run out of stays in the
      // list, dimmed, so its description can still be read.
      rows: () =>
        progression.books.map((book) => ({
          id: book,
          name: itemName(book),
          note: `× ${game.itemCount(book)}`,
          icon: itemPicture(book),
          isDim: game.itemCount(book) === 0,
        })),
      detail: ({ id: book }, area) => {
        drawFigure(ui, id, area);
        const x = area.x + 158;
        const entry = game.state.roster[id]!;
        const info = progression.ascInfo(game, id)!;
        ui.blocks.text(`Уровень ${entry.lvl} из ${game.levelCap(id)}`, x, area.y + 16, {
          bold: true,
          size: 14,
          colour: colours.gold,
        });
        // The returned height is where the text ended. The phase paragraph hangs from it, so a
        // longer book description pushes it down instead of running into it.
        const below = ui.blocks.wrap(
          `${ITEMS[book]!.about}\n${ITEMS[book]!.value} опыта за ${creditsText(game.expCredits(ITEMS[book]!.value!))}.`,
          x,
          area.y + 40,
          190,
        );
        // Without a cost there is no further phase to describe and the paragraph is left out.
        // Otherwise it names either the obstacle, in the dim colour, or that everything is at
        // hand, in the good one.
        if (info.cost)
          ui.blocks.wrap(
            `Следующая фаза: ${priceText(info.cost.items, info.cost.credits)}. Уровень пути ${info.cost.tl}.\n${info.why ? whys[info.why] : 'Всё есть.'}${info.synth ? '\nНедостающее можно сплавить.' : ''}`,
            x,
            below + 14,
            190,
            { colour: info.why ? colours.dim : colours.good },
          );
      },
      deeds: ({ id: book }) => {
        const entry = game.state.roster[id]!;
        // Asks for five levels more, but the plan has its own target in 'to', and the button names
        // that one. applyUp below gets the same request, so the price shown and the step taken
        // start from the same question. With no plan the button shows the present level and is
        // disabled.
        const plan = progression.planUp(game, id, entry.lvl + 5);
        // The 'ten' deed reads what there is when there are fewer: with 7 books it reads 7. Below
        // 2 it is disabled, as it would do no more than the deed for one.
        const most = Math.min(10, game.itemCount(book));
        return [
          {
            name: 'Прочесть одну',
            isDisabled: most < 1 || entry.lvl >= game.levelCap(id),
            act: () => again(progression.useExp(game, id, { [book]: 1 }), 'level'),
          },
          {
            name: 'Прочесть десять',
            isDisabled: most < 2 || entry.lvl >= game.levelCap(id),
            act: () => again(progression.useExp(game, id, { [book]: most }), 'level'),
          },
          {
            name: `До уровня ${plan?.to ?? entry.lvl}`,
            isDisabled: !plan?.ok,
            label: plan && priceText(plan.items, plan.credits),
            act: () => again(progression.applyUp(game, id, entry.lvl + 5), 'level'),
          },
          {
            name: 'Новая фаза',
            isDisabled: progression.ascInfo(game, id)?.why !== undefined,
            // This deed and the one before it ignore the selected book; they concern the person
            // only.
            act: () => again(progression.ascend(game, id), 'star4'),
          },
        ];
      },
    }),
  );
}

const letters = ['q', 'e', 'r', 't'] as const;
/**
 * The place in the abilities array is the key to everything here: it is the row id, the index into
 * kinds and, for the first four, the index into the person's traces. Reordering one means
 * reordering all. Called without an id, it opens on the leader of the crew.
 */
export function openTraces(ui: UI, id = ui.game!.state.party[0]!): void {
  const game = ui.game!;
  const kit = game.kitOf(id);
  const entry = game.state.roster[id]!;
  const abilities = [kit.basic, kit.skill, kit.ult, kit.talent, kit.tech];
  const kinds = ['Обычная атака', 'Навык', 'Абсолютная техника', 'Талант', 'Техника на карте'];
  ui.show(
    new ListScreen(ui, {
      title: `${kit.name}: навыки`,
      rows: () =>
        abilities.map(({ name }, index) => ({
          id: String(index),
          name,
          note: index < 4 ? `ур. ${entry.traces[index]}` : 'T',
        })),
      detail: ({ id: at }, area) => {
        const index = Number(at);
        const ability = abilities[index]!;
        // Picture letters do not quite follow the ability order. Indexes 0, 1 and 2 take q, e and
        // r; the talent at 3 has no picture; the technique at 4 takes the fourth letter, t.
        const picture = index === 3 ? undefined : abilityPicture(id, letters[index === 4 ? 3 : index]!);
        ui.blocks.text(kinds[index]!, area.x, area.y + 14, { colour: colours.dim });
        ui.blocks.text(ability.name, area.x, area.y + 38, { bold: true, serif: true, size: 18, colour: colours.gold });
        if (picture) ui.blocks.pen.drawImage(picture, area.x + area.width - 64, area.y, 64, 64);
        // Each level above the first adds 7% to the numbers in the description: level 1 gives 1,
        // level 5 gives 1.28. The technique has no level and is described at plain strength.
        const power = index < 4 ? 1 + 0.07 * (entry.traces[index]! - 1) : 1;
        const below = ui.blocks.wrap(
          `${describe(ability, kit, power)}${index === 4 ? `\n${kit.tech.text}` : ''}`,
          area.x,
          area.y + 84,
          area.width,
        );
        // No price means nothing further to show, which covers the technique, and any ability for
        // which tracePrice gives nothing.
        const price = index < 4 ? progression.tracePrice(game, id, index) : undefined;
        if (price)
          ui.blocks.wrap(
            `Следующий уровень: ${priceText(price.items, price.credits)}.${price.isLocked ? '\nСначала новая фаза.' : ''}`,
            area.x,
            below + 16,
            area.width,
            { colour: colours.dim },
          );
      },
      deeds: ({ id: at }) => {
        const index = Number(at) as 0 | 1 | 2 | 3;
        // Row 4, the technique, cannot be learned. The cast above is true only once this check has
        // passed, so it has to stay ahead of tracePrice and learn.
        if (index > 3) return [];
        const price = progression.tracePrice(game, id, index);
        // The missing price is tested first because the later parts read its fields. After that a
        // locked level, too few credits or too few items each shut the deed.
        const isShort =
          !price || price.isLocked || game.state.credits < price.credits || !progression.canPay(game, price.items);
        return [
          {
            name: 'Выучить',
            isDisabled: isShort,
            act: () => ui.play(progression.learn(game, id, index) ? 'level' : 'no'),
          },
        ];
      },
      // Steps through the roster in its own order and wraps round: with three people, the one at
      // index 2 leads to (2 + 1) % 3 = 0. Somebody travelling alone would lead to themselves, so
      // then there is no button.
      always: () => {
        const ids = Object.keys(game.state.roster);
        const next = ids[(ids.indexOf(id) + 1) % ids.length]!;
        return ids.length > 1
          ? [
              {
                name: `Дальше: ${game.kitOf(next).name}`,
                act: () => {
                  // Closing first lets the next person's screen take the place of this one.
                  // Without it, walking through the roster would open one screen over another.
                  ui.closeScreen();
                  openTraces(ui, next);
                },
              },
            ]
          : [];
      },
    }),
  );
}

// ── Cones ──

export const coneRow = (ui: UI, cone: ConeItem): Row => {
  // Level and overlay may be absent on a cone and then count as 1. An overlay of 1 is not
  // mentioned in the note, while 2 adds 'н2'. The wearer's head is the only mark that a cone is in
  // use.
  const { name, rarity } = CONES[cone.id]!;
  const wearer = ui.game!.coneWorn(cone.uid);
  return {
    id: String(cone.uid),
    name: `${cone.lock ? '🔒 ' : ''}${name}`,
    note: `${stars(rarity)} ур. ${cone.lvl ?? 1}${(cone.sup ?? 1) > 1 ? ` н${cone.sup}` : ''}`,
    icon: wearer ? headPicture(wearer, 26) : undefined,
    colour: rarity === 5 ? '#ffe0a0' : rarity === 4 ? '#e0c0ff' : '#b8d0f0',
  };
};

/**
 * The card stands on the left, 130 by 182, and the text fills what is left of the width. The frame
 * is drawn even when conePicture gives nothing, so the place keeps its shape.
 */
export function drawCone(ui: UI, cone: ConeItem, { x, y, width }: Area): void {
  const { blocks } = ui;
  const card = CONES[cone.id]!;
  const picture = conePicture(cone.id, 130, 182);
  if (picture) blocks.pen.drawImage(picture, x, y, 130, 182);
  blocks.bevel(x, y, 130, 182, colours.gold);
  const left = x + 142;
  const room = width - 142;
  // Carries the height reached so far. A name that wraps onto two lines moves the path, level and
  // effect down with it; the quotation below the card has a fixed place.
  let at = blocks.wrap(card.name, left, y + 14, room, { bold: true, serif: true, size: 15, colour: colours.gold });
  blocks.text(`${stars(card.rarity)} ${PATHS[card.path].name}`, left, at + 4, { size: 11 });
  blocks.text(`Уровень ${cone.lvl ?? 1}, наложение ${cone.sup ?? 1}`, left, at + 22, { size: 11, colour: colours.dim });
  at = blocks.wrap(coneText(card, cone.sup ?? 1), left, at + 44, room, { size: 12 });
  blocks.wrap(`«${card.text}»`, x, y + 206, width, { colour: '#d0c8f0', size: 12 });
}

function openConesFor(ui: UI, who: string): void {
  const game = ui.game!;
  const { path, name } = game.kitOf(who);
  // Undoes the String in coneRow. The rows come from the inventory, so the lookup is expected to
  // succeed.
  const find = (row: Row) => game.coneOf(Number(row.id))!;
  ui.show(
    new ListScreen(ui, {
      title: `${name}: конус`,
      tabs: ['Подходят', 'Все'],
      // The first tab keeps cones of the person's own path; the second lets everything through.
      // Both keep the order sortCones gives.
      rows: (tab) =>
        game
          .sortCones(game.state.inv.cones)
          .filter(({ id }) => tab === 1 || CONES[id]!.path === path)
          .map((cone) => coneRow(ui, cone)),
      empty: `Для пути «${PATHS[path].name}» конусов пока нет. Загляните в сундуки.`,
      detail: (row, area) => drawCone(ui, find(row), area),
      deeds: (row) => {
        const cone = find(row);
        // True only if this very person wears it. A cone on somebody else still reads 'Надеть'.
        // Passing undefined to equipCone is the way to take one off.
        const isWorn = game.state.roster[who]!.cone === cone.uid;
        // The first kind of book the player still has, in the order of progression.books. With
        // none it is undefined, and the deed is disabled before that could become a key.
        const [book] = progression.books.filter((id) => game.itemCount(id) > 0);
        return [
          {
            name: isWorn ? 'Снять' : 'Надеть',
            act: () => ui.play(game.equipCone(who, isWorn ? undefined : cone.uid) ? 'equip' : 'no'),
          },
          {
            name: 'Прочесть книгу',
            isDisabled: !book,
            act: () => ui.play(progression.coneUseExp(game, cone, { [book!]: 1 }) ? 'level' : 'no'),
          },
          {
            name: 'Новая фаза',
            isDisabled: progression.coneAscInfo(game, cone).why !== undefined,
            label: coneAscText(ui, cone),
            act: () => ui.play(progression.coneAscend(game, cone) ? 'star4' : 'no'),
          },
          { name: cone.lock ? 'Отпереть' : 'Запереть', act: () => crew.turnLock(cone) },
        ];
      },
    }),
  );
}
/**
 * Cost on the first line, obstacle on the second. The trim removes the line break left over when
 * either is absent. Being a const, it must be set before anyone opens the cone screen, which holds
 * because it is called only from the deeds.
 */
const coneAscText = (ui: UI, cone: ConeItem): string => {
  const { cost, why } = progression.coneAscInfo(ui.game!, cone);
  return `${cost ? priceText(cost.items, cost.credits) : ''}\n${why ? whys[why] : ''}`.trim();
};

// ── Relics ──

const mainName = (main: string): string => {
  // Elements are tried first, because their main stats are the element id with a P and have no
  // entry of their own in STATS. Anything else loses a final F or P to become a stat id: 'atkP' is
  // looked up as 'atk'.
  const elem = elementIds.find((one) => main === `${one}P`);
  return elem ? `${ELEMENTS[elem].name} урон` : STATS[main.replace(/[FP]$/, '') as StatId].name;
};
/**
 * The icon shows the relic itself, so a worn one is marked by a dot in the note instead of the
 * wearer's head.
 */
export const relicRow = (ui: UI, relic: RelicItem): Row => {
  const wearer = ui.game!.relicWorn(relic.uid);
  return {
    id: String(relic.uid),
    name: `${relic.lock ? '🔒 ' : ''}${RELICS[relic.set]!.name}`,
    note: `+${relic.lvl}${wearer ? ' ●' : ''}`,
    icon: relicPicture(relic.set, relic.slot),
  };
};
export function drawRelic(ui: UI, relic: RelicItem, { x, y, width }: Area): void {
  const { blocks, game } = ui;
  const set = RELICS[relic.set]!;
  blocks.pen.drawImage(relicPicture(relic.set, relic.slot, 72), x, y);
  blocks.text(set.name, x + 84, y + 18, { bold: true, serif: true, size: 16, colour: colours.gold, most: width - 84 });
  blocks.text(`${SLOTS[relic.slot]}, +${relic.lvl}`, x + 84, y + 38);
  const wearer = game!.relicWorn(relic.uid);
  if (wearer) blocks.text(`Носит ${game!.kitOf(wearer).name}`, x + 84, y + 56, { colour: colours.dim });
  // All elements share the one 'element' entry. A relic starts at a quarter of the full value and
  // gains a twentieth per level: +0 gives 0.25, +15 gives 0.25 + 0.75 = 1, the whole of it.
  const value =
    mainValues[elementIds.some((one) => relic.main === `${one}P`) ? 'element' : relic.main]! *
    (0.25 + 0.05 * relic.lvl);
  blocks.text(`${mainName(relic.main)} +${number(value * 100)}%`, x, y + 96, { bold: true, size: 14 });
  // An extra stat is stored as a number of rolls, and the size of one roll comes from subValues.
  // Two rolls of 0.04 would read as 8,0%, with the point changed to a comma.
  Object.entries(relic.subs).forEach(
    ([stat, rolls], index) =>
      void blocks.text(
        `${STATS[stat as StatId].name} +${(subValues[stat as StatId]! * rolls * 100).toFixed(1).replace('.', ',')}%`,
        x,
        y + 118 + index * 17,
        { colour: '#d0c8f0' },
      ),
  );
  // The first bonus is a stat name in the same form as a main stat, so mainName can read it, and a
  // fraction: 0.1 reads as 10%. The second bonus is optional, and a set without an element has its
  // text built with 'blow'.
  const [stat, by] = set.two;
  const four = set.four ? `\nЧетыре: ${describe(set.four, { elem: set.elem ?? 'blow' })}` : '';
  blocks.wrap(`Две вещи: ${mainName(stat)} +${number(by * 100)}%.${four}\n«${set.text}»`, x, y + 206, width, {
    size: 11,
    colour: colours.dim,
  });
}

function openRelicsFor(ui: UI, who: string): void {
  const game = ui.game!;
  const find = (row: Row) => game.relicOf(Number(row.id))!;
  ui.show(
    new ListScreen(ui, {
      title: `${game.kitOf(who).name}: реликвии`,
      tabs: slots.map((slot) => SLOTS[slot].split(' ')[0]!),
      // Tabs are made from slots in order, so the tab number is also the index of the slot. The
      // filter makes a new array, and sorting it leaves the inventory in its own order.
      rows: (tab) =>
        game.state.inv.relics
          .filter(({ slot }) => slot === slots[tab])
          .sort((a, b) => b.lvl - a.lvl)
          .map((relic) => relicRow(ui, relic)),
      empty: 'Сюда пока нечего надеть. Реликвии лежат в сундуках и остаются после боёв.',
      detail: (row, area) => drawRelic(ui, find(row), area),
      deeds: (row) => {
        const relic = find(row);
        const { relics } = game.state.roster[who]!;
        const isWorn = relics[relic.slot as Slot] === relic.uid;
        return [
          {
            name: isWorn ? 'Снять' : 'Надеть',
            act: () => {
              // Taking off goes by slot, putting on by uid, hence two different calls.
              if (isWorn) crew.takeOffRelic(game, who, relic.slot);
              else game.equipRelic(who, relic.uid);
              ui.play('equip');
            },
          },
          {
            name: 'Улучшить',
            label: `${120 * (relic.lvl + 3)} кредитов`,
            isDisabled: relic.lvl >= 15 || game.state.credits < 120 * (relic.lvl + 3),
            // Label and check both work the price out as 120 × (level + 3): 360 credits at +0,
            // 2040 at +14. They do so apart from upRelic, so a change of the formula there has to
            // be repeated here. At +15 the deed is shut.
            act: () => ui.play(game.upRelic(relic.uid) ? 'level' : 'no'),
          },
          { name: relic.lock ? 'Отпереть' : 'Запереть', act: () => crew.turnLock(relic) },
        ];
      },
    }),
  );
}

// ── Clothes and animals ──

export function openOutfits(ui: UI): void {
  const game = ui.game!;
  const { state } = game;
  ui.show(
    new ListScreen(ui, {
      // A function and not a fixed text, so the amount of jade is read anew whenever the title is
      // asked for.
      title: () => `Гардероб и спутники (нефрит: ${state.jade})`,
      tabs: ['Одежда', 'Звери'],
      // Tab 0 lists clothes, the other one pets. A pet's note goes by the first case that fits:
      // walking along now, owned, for sale, or, having no price, one that comes by itself.
      rows: (tab) =>
        tab === 0
          ? Object.entries(OUTFITS).map(([id, { name, who, jade }]) => ({
              id,
              name,
              icon: headPicture(who, 26),
              note: state.outfits.includes(id) ? 'есть' : `${jade} нефрита`,
              isDim: !state.outfits.includes(id),
            }))
          : Object.entries(PETS).map(([id, { name, jade }]) => ({
              id,
              name,
              note:
                state.pet === id
                  ? 'идёт рядом'
                  : state.pets.includes(id)
                    ? 'есть'
                    : jade
                      ? `${jade} нефрита`
                      : 'сам придёт',
              isDim: !state.pets.includes(id),
            })),
      detail: ({ id }, area, tab) => {
        const { blocks } = ui;
        if (tab === 0) {
          const { who, name, about } = OUTFITS[id]!;
          // Drawn on the person it belongs to with this outfit's id, not the one being worn, so
          // clothes can be seen before they are bought.
          blocks.pen.drawImage(heroPicture(who, 'glad', id, 1.8).canvas, area.x + 40, area.y - 6);
          blocks.text(name, area.x, area.y + 248, { bold: true, serif: true, size: 16, colour: colours.gold });
          blocks.wrap(about, area.x, area.y + 270, area.width);
        } else drawPet(ui, id, area);
      },
      deeds: ({ id }, tab) => {
        if (tab === 0) {
          const { who, jade = 0 } = OUTFITS[id]!;
          const entry = state.roster[who];
          // An outfit has to be owned before it can be worn. Its person may not be in the roster
          // even so; then the wearing deed is disabled and says why.
          if (!state.outfits.includes(id))
            return [
              {
                name: `Купить за ${jade}`,
                isDisabled: state.jade < jade,
                act: () => ui.play(crew.buyOutfit(game, id) ? 'buy' : 'no'),
              },
            ];
          const isOn = entry?.outfit === id;
          return [
            {
              name: isOn ? 'Снять' : 'Надеть',
              isDisabled: !entry,
              label: entry ? undefined : 'Ещё не едет с вами.',
              act: () => {
                crew.changeOutfit(game, id);
                ui.play('equip');
              },
            },
          ];
        }
        const { jade } = PETS[id]!;
        // A pet without a price offers no deed until it has turned up in state.pets.
        if (!state.pets.includes(id))
          return jade
            ? [
                {
                  name: `Позвать за ${jade}`,
                  isDisabled: state.jade < jade,
                  act: () => ui.play(crew.buyPet(game, id) ? 'buy' : 'no'),
                },
              ]
            : [];
        const isOn = state.pet === id;
        return [
          {
            name: isOn ? 'Отпустить погулять' : 'Взять с собой',
            act: () => {
              // The same call serves both ways; isOn only chooses the name of the button. Any pet
              // but the dog answers with a meow.
              crew.callPet(game, id);
              ui.play(id === 'dog' ? 'bark' : 'meow');
            },
          },
        ];
      },
    }),
  );
}

function drawPet(ui: UI, id: string, area: Area): void {
  const { blocks, game } = ui;
  const pet = PETS[id]!;
  // A small picture is enlarged here, and without smoothing its pixels keep hard edges. The pen is
  // shared with everything drawn later, so smoothing has to be switched on again straight after.
  blocks.pen.imageSmoothingEnabled = false;
  blocks.pen.drawImage(petCanvasOf(id), area.x + 70, area.y + 10, 200, 180);
  blocks.pen.imageSmoothingEnabled = true;
  blocks.text(pet.name, area.x, area.y + 214, { bold: true, serif: true, size: 16, colour: colours.gold });
  // Ids the game does not have are dropped before kitOf is asked about them. If nobody remains,
  // the fallback words stand in for an empty list.
  const names = (ids: readonly string[]) =>
    ids.flatMap((one) => (game!.has(one) ? [game!.kitOf(one).name] : [])).join(', ') || 'пока неизвестно кого';
  blocks.wrap(
    `${pet.about}\nЛюбит: ${names(pet.likes)}. Шипит на: ${names(pet.fears)}.`,
    area.x,
    area.y + 236,
    area.width,
  );
}

/**
 * The key carries the pet's id and pose, so different pets do not share a picture. A change of
 * pose has to be made both in the key and in the call that draws it.
 */
const petCanvasOf = (id: string) =>
  picture(`pet:${id}:front-sit:0`, () => canvasOf(petPicture(PETS[id]!, 'front-sit')));
