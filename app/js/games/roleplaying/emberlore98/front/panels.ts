/*
 * Fills the two pages of the in-game book, with one painter for each tab, chosen by key from the
 * table at the end. A painter reads the game state afresh, builds its elements and hangs handlers
 * on them; a handler changes the state and then usually has the book refreshed, so what is shown
 * follows the data instead of being patched. Several tabs share the book's single picked id, so
 * each must cope with an id that belongs to another tab. The character shown likewise comes from
 * the book, not from the painter.
 */
import {
  abilityState,
  autoLevel,
  canEquip,
  learnAbility,
  raiseSkill,
  skillCap,
  spendAttr,
  xpForLevel,
} from '../rules/character.ts';
import type { Game } from '../rules/game.ts';
import type { Creature, Item } from '../rules/types.ts';
import { AREAS, CODEX, QUESTS } from '../story/index.ts';
import {
  AB,
  BASE_ACTIONS,
  BEHAVIOR_HINTS,
  BEHAVIORS,
  CONDITIONS,
  LINES,
  SKILLS,
  TIER_LEVEL,
} from '../tables/abilities.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { EQUIP_SLOTS, ITEMS, RECIPES, SLOT_NAMES } from '../tables/items.ts';
import { ATTR_HINT, ATTR_NAME, CLASSES, INJURIES, RACES } from '../tables/people.ts';
import { BOOKS } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { giveGift, slotForItem } from './bag.ts';
import { isOver } from './goals.ts';
import { ICONS } from './icons.ts';
import { objLabel } from './labels.ts';
import { bar, button, make, picture, tile } from './parts.ts';

/**
 * A painter returns nothing; its result is what it appends to the pages it gets from
 * ui.book.pages.
 */
type Painter = (ui: UI, g: Game) => void;

/**
 * Attribute names are spread in first, so a key repeated below them would win. Keys missing here
 * are printed as they are.
 */
const modNames: Readonly<Record<string, string>> = {
  ...ATTR_NAME,
  hp: 'Здоровье',
  mp: 'Мана',
  dmg: 'Урон',
  sp: 'Сила чар',
  att: 'Точность',
  def: 'Уклонение',
  arm: 'Броня',
  crit: 'Крит',
  regen: 'Лечение в секунду',
  moveAdd: 'Скорость',
  fire: 'Защита от огня',
  cold: 'Защита от холода',
};
/**
 * Replaces the first point, which is enough for one number: 2.5 becomes 2,5.
 */
const comma = (value: number | string) => String(value).replace('.', ',');
/**
 * A negative number brings its own minus, and 0 stays without a sign.
 */
const signed = (value: number) => (value > 0 ? '+' : '') + comma(value);

/**
 * Gives one line per property and skips absent or zero ones, so a plain thing yields an empty
 * list. Callers join the lines by line breaks for hints or by dots for the details.
 */
export function tellItem(item: Item): string[] {
  const lines = [];
  // A thing with damage must also have spd, or the text would read «undefined».
  if (item.dmg) lines.push(`Урон ${item.dmg}, удар за ${comma(item.spd!)} с${item.hands === 2 ? ', двуручное' : ''}`);
  if (item.arm) lines.push(`Броня ${item.arm}`);
  for (const [key, value] of Object.entries(item.mods ?? {})) lines.push(`${modNames[key] ?? key} ${signed(value)}`);
  const { use } = item;
  if (use?.heal) lines.push(`Лечит ${use.heal}`);
  if (use?.mana) lines.push(`Мана +${use.mana}`);
  for (const [key, value] of Object.entries(use?.mods ?? {}))
    lines.push(`${modNames[key] ?? key} ${signed(value)} на ${use?.dur} с`);
  if (use?.bomb) lines.push(`Бросают: ${use.bomb.base} урона вокруг`);
  // Requirements of 0 are dropped, so the heading «Нужно» does not stand over nothing.
  const wanted = Object.entries(item.req).filter(([, least]) => least);
  if (wanted.length > 0) lines.push(`Нужно: ${wanted.map(([key, least]) => `${ATTR_NAME[key]} ${least}`).join(', ')}`);
  return lines;
}
const tip = (item: Item) => [item.name, ...tellItem(item), item.desc].join('\n');

const inventory: Painter = (ui, g) => {
  const c = ui.book.panelChar;
  const [left, right] = ui.book.pages('Снаряжение', `Сумка, монет: ${g.gold}`);
  left.append(ui.book.header());
  const slots = make('div', 'ember-slots-worn');
  for (const slot of EQUIP_SLOTS) {
    const id = c.equip[slot];
    // A filled slot takes its item off when clicked; an empty one shows a star and does nothing.
    const one = id
      ? tile(ICONS.item(id, 44), 44, `${SLOT_NAMES[slot]}\n${tip(ITEMS[id]!)}\nЩелчок: снять`, () => {
          g.unequip(c, slot);
          ui.book.refresh();
        })
      : tile(ICONS.ui('star', 44, '#7a6a50'), 44, `${SLOT_NAMES[slot]}: пусто`, () => {});
    if (!id) one.classList.add('is-empty');
    slots.append(one);
  }
  // The spare set is named after its main hand, or after the off hand if the main one is empty.
  const other = ITEMS[c.set2.main ?? c.set2.off ?? '']?.name;
  const swap = button(`Сменить оружие (X)${other ? `: ${other}` : ''}`, () => {
    g.switchSet(c);
    ui.book.refresh();
  });
  const { stats } = c;
  left.append(
    make('div', 'ember-doll', picture(ui.portraits.body(c), 190, 'ember-body'), slots),
    make(
      'p',
      'ember-numbers',
      `Урон ${comma(stats.dmg.toFixed(1))}  Броня ${stats.arm.toFixed(0)}  Точность ${stats.att.toFixed(0)}  Уклонение ${stats.def.toFixed(0)}`,
    ),
    swap,
  );
  // The position in this list is the sorting rank. A type missing from it would get -1 and come
  // before the weapons.
  const order = ['weapon', 'shield', 'armor', 'accessory', 'potion', 'food', 'bomb', 'gift', 'stuff', 'book', 'quest'];
  const list = make('div', 'ember-grid');
  // A copy is sorted, so the order of the party's real bag stays as it was. Equal types keep their
  // bag order, since the sort is stable.
  const sorted = [...g.inv].sort((a, b) => order.indexOf(ITEMS[a.id]!.type) - order.indexOf(ITEMS[b.id]!.type));
  for (const { id, n } of sorted) {
    const item = ITEMS[id]!;
    const one = tile(
      ICONS.item(id, 44),
      44,
      tip(item),
      () => {
        ui.book.pick(id);
      },
      n > 1 ? String(n) : '',
    );
    one.classList.toggle('is-on', ui.book.picked === id);
    const slot = slotForItem(c, item);
    // canEquip answers with something truthy when the item may not be worn, so a true result here
    // means refusal.
    if (slot && canEquip(c, slot, id)) one.classList.add('is-refused');
    list.append(one);
  }
  if (sorted.length === 0) list.append(make('p', '', 'Пусто. Даже крошек. Сумка смотрит честными глазами.'));
  const picked = ITEMS[ui.book.picked];
  // The picked id outlives the item: after the last potion is drunk it still names a known item,
  // and the count keeps its details from being shown.
  if (picked && g.count(ui.book.picked) > 0) right.append(details(ui, g, c, picked));
  right.append(list);
};

/**
 * Builds the card of the picked item with just those buttons that fit it: wearing needs a slot,
 * using needs an effect that is not a bomb, and quest items cannot be given away.
 */
function details(ui: UI, g: Game, c: Creature, item: Item): HTMLElement {
  const slot = slotForItem(c, item);
  const deeds = make('nav');
  // Joins a button to a deed: a string that comes back is shown as a warning, anything else passes
  // silently, and the book is refreshed either way.
  const act = (label: string, deed: () => unknown) =>
    deeds.append(
      button(label, () => {
        const problem = deed();
        if (typeof problem === 'string') ui.toast(problem, 'warn');
        ui.book.refresh();
      }),
    );
  if (slot) act('Надеть', () => g.equipFromInv(c, slot, item.id));
  if (item.use && !item.use.bomb) act('Употребить', () => g.useItem(c, item.id));
  // Reading changes nothing in the bag, so it goes round act and does not refresh the book.
  if (item.type === 'book') deeds.append(button('Читать', () => void ui.menus.message(BOOKS[item.id]!, item.name)));
  // Gifts are for lasting companions, so temporary ones and the hero, if of another kind, get no
  // button.
  if (!item.quest && g.party.some(({ kind, temp }) => kind === 'party' && !temp))
    for (const friend of g.party)
      if (friend.kind === 'party' && !friend.temp)
        act(`Подарить: ${friend.name.split(' ')[0]}`, () => giveGift(g, friend, item.id));
  return make(
    'div',
    'ember-details',
    picture(ICONS.item(item.id, 56), 56),
    make('div', '', make('b', '', item.name), make('p', '', tellItem(item).join(' · ')), make('i', '', item.desc)),
    deeds,
  );
}

const character: Painter = (ui) => {
  const c = ui.book.panelChar;
  const [left, right] = ui.book.pages('Герой', 'Умения');
  left.append(ui.book.header());
  // Races outside the table are looked up in the small one beside it, and an unknown race leaves
  // the name blank.
  const kin = RACES[c.race]?.name ?? { troll: 'Полтроля', dog: 'Собака' }[c.race] ?? '';
  const next = xpForLevel(c.lvl + 1);
  // The bar shows progress within the current level, so both thresholds are needed: between 1000
  // and 3000, 1500 points fill (1500 - 1000) / 2000, a quarter. The text beside it gives the
  // total.
  const before = xpForLevel(c.lvl);
  left.append(
    make(
      'p',
      '',
      `${kin}, ${c.look.kind === 'dog' ? 'хорошая' : (CLASSES[c.cls]?.name.toLowerCase() ?? '')}, уровень ${c.lvl}`,
    ),
    bar((c.xp - before) / (next - before), 'is-xp', `${c.xp} / ${next}`),
    make('p', 'ember-open', c.points.attr > 0 ? `Свободных очков: ${c.points.attr}` : ''),
  );
  for (const [key, name] of Object.entries(ATTR_NAME)) {
    const add = button('+', () => {
      spendAttr(c, key);
      ui.book.refresh();
    });
    // The button is switched off rather than hidden, so the rows keep their shape when points run
    // out.
    add.disabled = c.points.attr <= 0;
    const row = make(
      'div',
      'ember-row',
      make('span', '', name),
      make('b', '', String(Math.round(c.stats.a[key]!))),
      add,
    );
    row.title = ATTR_HINT[key]!;
    left.append(row);
  }
  const { stats } = c;
  // Health and mana are rounded up, so someone with 0.2 left is shown with 1 and not as fallen.
  const numbers = [
    ['Здоровье', `${Math.ceil(c.hp)} / ${stats.hpMax}`],
    ['Мана', `${Math.ceil(c.mp)} / ${stats.mpMax}`],
    ['Урон', comma(stats.dmg.toFixed(1))],
    ['Сила чар', stats.sp.toFixed(0)],
    ['Броня', stats.arm.toFixed(0)],
    ['Крит', `${Math.max(0, stats.crit).toFixed(0)}%`],
  ] as const;
  left.append(make('dl', '', ...numbers.flatMap(([name, value]) => [make('dt', '', name), make('dd', '', value)])));
  right.append(make('p', 'ember-open', c.points.skill > 0 ? `Свободных очков: ${c.points.skill}` : ''));
  for (const [id, [name, about]] of Object.entries(SKILLS)) {
    const rank = c.skills[id] ?? 0;
    const add = button('+', () => {
      raiseSkill(c, id);
      ui.book.refresh();
    });
    // Both limits count: a free point is needed, and the rank must lie below the cap skillCap
    // gives for this character.
    add.disabled = c.points.skill <= 0 || rank >= skillCap(c);
    // The rank must lie between 0 and 4, since repeat throws on a negative count. Rank 3 is drawn
    // as ●●●○.
    const row = make(
      'div',
      'ember-row',
      make('span', '', name),
      make('b', '', '●'.repeat(rank) + '○'.repeat(4 - rank)),
      add,
    );
    row.title = about;
    right.append(row);
  }
  const auto = button(c.autoLevel ? 'Растёт сам: да' : 'Растёт сам: нет', () => {
    c.autoLevel = !c.autoLevel;
    // Turning it on runs autoLevel at once; turning it off just clears the flag and takes nothing
    // back.
    if (c.autoLevel) autoLevel(c);
    ui.book.refresh();
  });
  right.append(auto);
  for (const id of c.injuries)
    right.append(make('p', 'is-bad', `Травма: ${INJURIES.find((one) => one.id === id)?.name}. Лечат сон и Рогнед.`));
  if (c.kind === 'party')
    right.append(
      make('p', 'ember-about', `${COMPANIONS[c.key]?.about ?? ''} Отношение: ${ui.g!.approvalWord(c.approval)}.`),
    );
};

const abilities: Painter = (ui) => {
  const c = ui.book.panelChar;
  const [left, right] = ui.book.pages(
    'Способности',
    c.points.talent > 0 ? `Можно выучить: ${c.points.talent}` : 'Способности',
  );
  left.append(ui.book.header());
  // A dog is told by its look, not by its class, and reads the ability lines meant for dogs.
  const own = c.look.kind === 'dog' ? 'dog' : c.cls;
  const lines = LINES.filter(({ cls }) => cls.includes(own));
  lines.forEach((line, at) => {
    const row = make('div', 'ember-line', make('h4', '', line.name));
    line.list.forEach((id, tier) => {
      // The state is taken at painting time and held by the click handler, so the page has to be
      // painted again before a newly learned ability counts as such.
      const state = abilityState(c, id);
      const ability = AB[id]!;
      const told = `${ability.name}\n${ability.desc}\nМана ${ability.cost}${ability.cd ? `, перерыв ${ability.cd} с` : ''}${ability.kind === 'sus' ? ', держится, пока не выключить' : ''}\nС уровня ${TIER_LEVEL[tier]}`;
      // A click both learns and picks: an open ability is learned if learnAbility agrees,
      // otherwise a warning is shown. In other states the click merely picks it for reading.
      const one = tile(ICONS.ability(id, 44), 44, told, () => {
        if (state === 'open' && learnAbility(c, id)) ui.audio.play('quest');
        else if (state === 'open') ui.toast('Нет свободных очков', 'warn');
        ui.book.pick(id);
      });
      one.classList.add(`is-${state}`);
      row.append(one);
    });
    (at < Math.ceil(lines.length / 2) ? left : right).append(row);
  });
  // An id picked in another tab is not found among the abilities, and the character's first one is
  // described instead.
  const picked = AB[ui.book.picked] ?? AB[c.abilities[0] ?? ''];
  if (picked) right.append(make('p', 'ember-about', `${picked.name}. ${picked.desc}`));
};

const journal: Painter = (ui, g) => {
  const [left, right] = ui.book.pages('Журнал', 'Записано на полях');
  // The picked id counts only if it is in the quest log; otherwise the first entry is opened, and
  // with an empty log there is none.
  const current = g.questLog.find((id) => id === ui.book.picked) ?? g.questLog[0];
  const group = (title: string, ids: readonly string[]) => {
    // An empty group leaves no heading behind.
    if (ids.length === 0) return;
    left.append(make('h4', '', title));
    for (const id of ids) {
      const one = button(
        QUESTS[id]!.name,
        () => {
          ui.book.pick(id);
        },
        'ember-entry',
      );
      one.classList.toggle('is-on', id === current);
      left.append(one);
    }
  };
  const open = g.questLog.filter((id) => !isOver(g, id));
  group(
    'Главное',
    open.filter((id) => QUESTS[id]!.main),
  );
  group(
    'И между делом',
    open.filter((id) => !QUESTS[id]!.main),
  );
  group(
    'Сделано',
    g.questLog.filter((id) => isOver(g, id)),
  );
  if (!current) left.append(make('p', '', 'Пусто. Но вечер ещё не кончился.'));
  else {
    right.append(make('h3', '', QUESTS[current]!.name));
    // Stages up to the present one are kept. Whole-number keys come in rising order, so the
    // reversal below puts the newest first: at stage 20 of 10, 20 and 30, the page shows 20, then
    // 10.
    const stages = Object.entries(QUESTS[current]!.stages).filter(([stage]) => Number(stage) <= g.quests[current]!);
    for (const [stage, text] of stages.reverse())
      right.append(
        make(
          'p',
          Number(stage) === g.quests[current] ? 'is-now' : 'is-past',
          g.subst(typeof text === 'string' ? text : text[0]),
        ),
      );
  }
  if (g.codex.length > 0) right.append(make('h4', '', 'Люди и звери'));
  for (const id of g.codex) right.append(make('p', 'ember-about', `${CODEX[id]?.[0]}. ${CODEX[id]?.[1]}`));
};

const areaMap: Painter = (ui, g) => {
  const [left, right] = ui.book.pages(AREAS[g.areaId]?.name ?? 'Карта', 'Что где');
  const canvas = Object.assign(make('canvas', 'ember-map'), { width: 380, height: 380 });
  const L = g.L!;
  // The smaller scale lets the longer side fit, and the offsets given to draw centre the other: an
  // area of 95 by 38 gets scale 4, x offset 0 and z offset 114.
  const scale = Math.min(380 / L.w, 380 / L.h);
  const pen = canvas.getContext('2d')!;
  // North is where +z is far: the picture is turned so that it agrees with the little map.
  pen.translate(380, 380);
  // The half turn alone would throw the picture off the canvas; the shift before it brings it
  // back, so that a point (x, z) lands on (380 - x, 380 - z).
  pen.rotate(Math.PI);
  ui.map.draw(g, pen, { x: (380 - L.w * scale) / 2, z: (380 - L.h * scale) / 2, scale, dot: 4 }, ui.time);
  left.append(canvas);
  for (const [colour, text] of [
    ['#ffffff', 'Вы'],
    ['#80e090', 'Спутники'],
    ['#ffe070', 'Можно поговорить'],
    ['#ff5030', 'Уже не поговорить'],
    ['#a8f0a0', 'Выход'],
    ['#ffcf40', 'Туда просят зайти'],
  ] as const) {
    const spot = make('i', 'ember-dot');
    spot.style.background = colour;
    right.append(make('p', '', spot, text));
  }
  right.append(make('h4', '', 'Выходы'));
  // Exits that objOn turns down are left out, so the list does not give them away.
  for (const obj of g.objs) if (obj.t === 'exit' && g.objOn(obj)) right.append(make('p', '', objLabel(obj)));
};

const tactics: Painter = (ui) => {
  const c = ui.book.panelChar;
  const [left, right] = ui.book.pages('Тактика', 'Строки читаются сверху вниз');
  left.append(ui.book.header());
  // Builds a drop-down list from ids and names and passes the chosen id on. A value missing from
  // the options marks none of them as selected.
  const select = (options: Readonly<Record<string, string>>, value: string, change: (value: string) => void) => {
    const field = make('select');
    for (const [id, name] of Object.entries(options))
      field.append(Object.assign(make('option', '', name), { value: id, selected: id === value }));
    field.addEventListener('change', () => change(field.value));
    return field;
  };
  left.append(
    make('p', '', 'Нрав'),
    select(BEHAVIORS, c.behavior, (value) => {
      c.behavior = value;
      // The hint under the list depends on the behaviour, so the page has to be painted again.
      ui.book.refresh();
    }),
    make('p', 'ember-about', BEHAVIOR_HINTS[c.behavior] ?? ''),
  );
  left.append(
    button(c.tacticsOn ? 'Слушается строк: да' : 'Слушается строк: нет', () => {
      c.tacticsOn = !c.tacticsOn;
      ui.book.refresh();
    }),
    make(
      'p',
      'ember-about',
      'Спутник делает первое, что подходит. Совсем как люди, только быстрее. Приказ ваш всегда важнее строк.',
    ),
  );
  const acts: Record<string, string> = Object.fromEntries(BASE_ACTIONS.map(({ id, name }) => [id, name]));
  // The prefix keeps ability ids apart from those of the basic actions, and the row stores it as
  // part of act.
  for (const id of c.abilities) acts[`ab:${id}`] = AB[id]!.name;
  // The handlers hold the row's index as it was at painting, so whatever shifts rows must refresh
  // the book. Changing a condition or an action writes into the row itself and needs no
  // repainting.
  c.tactics.forEach((row, at) => {
    const move = (by: number) => {
      const [moved] = c.tactics.splice(at, 1);
      // The row is taken out first and put back one place higher: from A, B, C, moving C (index 2)
      // inserts it at 1 and gives A, C, B.
      c.tactics.splice(at + by, 0, moved!);
      ui.book.refresh();
    };
    const up = button('▲', () => move(-1));
    // For the first row the target would be -1, which splice counts from the end, so the row would
    // land further down.
    up.disabled = at === 0;
    const drop = button('✕', () => {
      c.tactics.splice(at, 1);
      ui.book.refresh();
    });
    right.append(
      make(
        'div',
        'ember-tactic',
        make('b', '', `${at + 1}.`),
        select(CONDITIONS, row.cond, (value) => (row.cond = value)),
        select(acts, row.act, (value) => (row.act = value)),
        up,
        drop,
      ),
    );
  });
  const add = button('Ещё строка', () => {
    c.tactics.push({ cond: 'any', act: 'attack' });
    ui.book.refresh();
  });
  // Eight rows are the limit, kept by this button alone within the panel.
  add.disabled = c.tactics.length >= 8;
  right.append(add);
};

const craft: Painter = (ui, g) => {
  const [left, right] = ui.book.pages('Ремесло', 'Что из чего');
  const names: Readonly<Record<string, string>> = { herbs: 'Травы', bombs: 'Горшки с сюрпризом', cooking: 'Кухня' };
  for (const skill of Object.keys(names)) {
    const best = g.bestSkill(skill);
    left.append(make('h4', '', `${names[skill]}: ${best}`));
    const row = make('div', 'ember-grid');
    for (const recipe of RECIPES.filter((one) => one.skill === skill)) {
      const one = tile(ICONS.item(recipe.out, 44), 44, tip(ITEMS[recipe.out]!), () => {
        ui.book.pick(recipe.id);
      });
      // A recipe that cannot be made now is dimmed but can still be picked, so the player can see
      // what it lacks.
      one.classList.toggle('is-refused', !g.canCraft(recipe));
      one.classList.toggle('is-on', ui.book.picked === recipe.id);
      row.append(one);
    }
    left.append(row);
  }
  // An id left over from another tab matches no recipe, so the first one is shown. The recipe
  // table must therefore not be empty.
  const recipe = RECIPES.find(({ id }) => id === ui.book.picked) ?? RECIPES[0]!;
  const item = ITEMS[recipe.out]!;
  right.append(
    make('h3', '', item.name),
    picture(ICONS.item(item.id, 64), 64),
    make('p', '', tellItem(item).join(' · ')),
    make('i', '', item.desc),
    make('p', '', `Нужен навык «${names[recipe.skill]}»: ${recipe.rank}`),
  );
  // What is needed is compared with the bag: having 1 where 2 are needed gives «1 из 2» in the bad
  // colour.
  for (const [id, n] of recipe.need)
    right.append(make('p', g.count(id) >= n ? 'is-good' : 'is-bad', `${ITEMS[id]!.name}: ${g.count(id)} из ${n}`));
  const cook = button('Сделать', () => {
    // craft answers with a text when it fails and something falsy when it succeeds; the message is
    // chosen by that.
    const problem = g.craft(recipe.id);
    if (problem) ui.toast(problem, 'warn');
    else ui.toast(`Готово: ${item.name}`, 'plain');
    ui.book.refresh();
  });
  cook.disabled = !g.canCraft(recipe);
  right.append(cook);
};

const partyPanel: Painter = (ui, g) => {
  const [left, right] = ui.book.pages('Кто идёт', 'Кто у костра');
  // Makes a card for either page; isIn decides whether its button sends the companion away or
  // calls him in. The hero's card has no button, so he cannot be left behind.
  const card = (c: Creature, isIn: boolean) => {
    const text = make(
      'div',
      '',
      make('b', '', c.name),
      make('p', '', `Уровень ${c.lvl}${c === g.pc ? '' : `, ${g.approvalWord(c.approval)}`}`),
    );
    const one = make('div', 'ember-card', picture(ui.portraits.of(c), 58), text);
    if (c !== g.pc) {
      // The whole list of companions is handed to setActiveParty, without the hero: leaving drops
      // one key from it, joining adds one.
      const keys = g.party.filter((other) => other !== g.pc).map(({ key }) => key);
      const change = button(isIn ? 'Отдохни' : 'Идём', () => {
        // The hero counts among the four, so at most three companions come along.
        if (!isIn && g.party.length >= 4) ui.toast('Больше четверых за один стол не сядет', 'warn');
        else g.setActiveParty(isIn ? keys.filter((key) => key !== c.key) : [...keys, c.key]);
        ui.book.refresh();
      });
      // The party cannot be changed in a fight, and temporary companions cannot be sent off by
      // hand.
      change.disabled = g.combat || c.temp;
      one.append(change);
    }
    return one;
  };
  for (const c of g.party) left.append(card(c, true));
  // Those who wait are the roster without the present party; soroka also disappears from it once
  // the flag soroka_gone is set.
  const waiting = Object.values(g.roster).filter(
    (c) => !g.party.includes(c) && !(c.key === 'soroka' && g.flags.soroka_gone),
  );
  for (const c of waiting) right.append(card(c, false));
  if (waiting.length === 0) right.append(make('p', '', 'Никого. Костёр не обижается.'));
};

const shop: Painter = (ui, g) => {
  const open = g.shop;
  // Without an open shop the painter leaves before asking for pages, and nothing is painted.
  if (!open) return;
  const [left, right] = ui.book.pages(open.name, `Ваша сумка, монет: ${g.gold}`);
  // Buying and selling share this list and differ in the price and the deal they pass in. A deal
  // returns null when it went through, or a text that is shown as a warning.
  const list = (
    host: HTMLElement,
    entries: readonly { id: string; n: number }[],
    price: (id: string) => number,
    deal: (id: string) => string | null,
  ) => {
    for (const { id, n } of entries) {
      const item = ITEMS[id]!;
      const row = button(
        '',
        () => {
          const problem = deal(id);
          if (problem) ui.toast(problem, 'warn');
          ui.book.refresh();
        },
        'ember-ware',
      );
      row.title = tip(item);
      row.append(
        picture(ICONS.item(id, 34), 34),
        make('span', '', `${item.name}${n > 1 ? ` × ${n}` : ''}`),
        make('b', '', String(price(id))),
      );
      host.append(row);
    }
  };
  list(
    left,
    open.stock,
    (id) => g.buyPrice(id),
    (id) => g.buy(id),
  );
  list(
    right,
    g.inv.filter(({ id }) => !ITEMS[id]!.quest),
    (id) => g.sellPrice(id),
    (id) => g.sell(id),
  );
};

/**
 * The keys are the tab names by which a painter is looked up; a new tab needs its entry here. An
 * unknown key yields undefined, although the type does not say so.
 */
export const painters: Readonly<Record<string, Painter>> = {
  inv: inventory,
  char: character,
  abil: abilities,
  journal,
  map: areaMap,
  tactics,
  craft,
  party: partyPanel,
  shop,
};
