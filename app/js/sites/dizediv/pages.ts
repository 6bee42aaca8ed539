// Every page of the site, made of tables.
import { options } from '#kits/sites/choices.ts';
import { counterDigits } from '#kits/sites/hit-counter.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { ladder } from './arena.ts';
import { roomOf } from './chat.ts';
import { portrait, roadMap } from './crayon.ts';
import { costOf, isSlowed } from './fight.ts';
import { isForSale, lotPrice, repairCost, smeltGives, temperCost } from './gear.ts';
import { openContracts, progressOf, takenContracts } from './growth.ts';
import { board, btn, cells, durCells, link, type Route, row } from './markup.ts';
import { bagWeight, here, isFighting, isHeavy, isHostile, strongBack } from './places.ts';
import type { GameState, Hero, Item, Slot, Stat, Template } from './records.ts';
import { closedShortcuts, reachableIds } from './road.ts';
import { heroStats, isWorn, itemOf, itemTitle, slots } from './state.ts';
import { CHAT_CHANNELS } from './tables/chat.ts';
import type { Contract } from './tables/contracts.ts';
import { type Drawing, FOES } from './tables/foes.ts';
import { ITEMS } from './tables/items.ts';
import { ORDERS, ORIGINS, RIVALS } from './tables/people.ts';
import { NODES } from './tables/road.ts';
import { STANCES, stanceIds } from './tables/stances.ts';

export interface Visit {
  hits: number;
}
/**
 * A page gets the state and returns the markup of its middle part as one string. Pages that need
 * no hit count simply leave out the second parameter.
 */
type Page = (state: GameState, visit: Visit) => string;

const small = (text: string): string => `<div class="ar-small">${text}</div>`;
const money = ({ hero }: GameState): string =>
  `<span class="ar-money">${hero.groshi} гр. · ${hero.iron} жел. · жетоны: ${hero.tokens}</span>`;

/** What a thing gives, in as few words as fit into a cell. */
function gives({ harm, guard, hp, stam, read }: Template, temper = 0): string {
  // Each level of temper adds a tenth of the base value, rounded: 7 at temper 3 is 7 × 1.3 = 9.1,
  // shown as 9.
  const much = (value: number) => Math.round(value * (1 + temper / 10));
  // The keys are the very words that are printed, and their order is the order in the cell.
  const all = { удар: harm, защита: guard, здоровье: hp, дыхание: stam, чтение: read };
  // Missing and zero values become an empty list, which flatMap drops, so a thing lists only what
  // it really gives.
  return Object.entries(all)
    .flatMap(([name, value]) => (value ? `${name} +${much(value)}` : []))
    .join(', ');
}
/**
 * Keyed by the slot of a template, where a belt item is a 'consumable'; the hero wears it under
 * `equipped.belt`. The shop builds its shelves from these entries, so their order here is the
 * order there too.
 */
const slotNames: Readonly<Record<Template['slot'], string>> = {
  weapon: 'В руке',
  shield: 'В другой руке',
  head: 'На голове',
  body: 'На себе',
  hands: 'На руках',
  boots: 'На ногах',
  charm: 'На счастье',
  consumable: 'На поясе',
};

/**
 * Health and breath come from the hero unless others are passed: the fight page passes what is
 * left in the combat. The maxima are worked out by heroStats in both cases.
 */
const bars = (state: GameState, { hp, stam }: Pick<Hero, 'hp' | 'stam'> = state.hero): string => {
  const { maxHp, maxStam } = heroStats(state);
  return `Здоровье ${cells(hp, maxHp, 'ar-cell-hp')} <b>${hp}</b>/${maxHp}<br>Дыхание&nbsp; ${cells(stam, maxStam, 'ar-cell-stam')} <b>${stam}</b>/${maxStam}`;
};
/** She draws what one wears. */
function heroDrawing(state: GameState): Drawing {
  // Gives the item id in a slot, or undefined when the slot is empty, so the lines below can test
  // it directly.
  const wears = (slot: Slot) => itemOf(state, state.equipped[slot])?.itemId;
  const head = wears('head');
  // Only the crown is told apart by its id; anything else on the head is drawn as a hat.
  const more: Drawing['more'][number][] = head ? [head === 'crown' ? 'crown' : 'hat'] : [];
  if (wears('weapon')) more.push('stick');
  if (wears('body')) more.push('coat');
  if (wears('charm')) more.push('spots');
  // The colour is looked up by order, so a new order needs an entry here.
  return { body: 'tall', colour: { guild: '#c84', watch: '#48c', coach: '#5a5' }[state.hero.orderId], more };
}

// ── The way in ──

const gate: Page = (_state, { hits }) => `
  <center>
    <h1 class="ar-title">DIZEDIV-98!!!</h1>
    <p><b>Самая большая игра на этом сервере!!!</b> (Сервер стоит в кабинете информатики. Не выключайте свет, он на том же проводе.)</p>
    ${(['goose', 'goat', 'polite', 'granny', 'hothead'] as const).map((id) => portrait(FOES[id]!.name, FOES[id]!.drawing, 130)).join('')}
    ${small('Рисунки: Див, 8 лет. Гонорар: мороженое.')}
    <form class="ar-enter">
      ${board(
        'Записаться в герои!!!',
        row('Имя', '<input name="handle" maxlength="16" size="18" autocomplete="off">') +
          row(
            'Кем были',
            `<select name="origin">${options(Object.entries(ORIGINS).map(([id, { name, gives: gift }]) => [id, `${name}: ${gift}`]))}</select>`,
          ) +
          row(
            'К кому пойдёте',
            `<select name="order">${options(Object.entries(ORDERS).map(([id, { name, gives: gift }]) => [id, `${name}: ${gift}`]))}</select>`,
          ) +
          row('', '<button class="ar-btn ar-big">Я готов!!!</button>'),
      )}
    </form>
    <p>Вы ${counterDigits(hits, 3)}-й путник!!! <span class="ar-small">(200 раз это я, проверял.)</span></p>
    <p>${webGif('construction')}</p>
    <p class="ar-small">Правила одним предложением: дойти подальше, набить мешок и <b>ДОНЕСТИ</b> его домой!!!</p>
  </center>`;

/**
 * Shown from top to bottom as listed, so a new entry goes first. The texts are put in as markup
 * without escaping, which suits fixed strings only.
 */
const updates: readonly (readonly [string, string])[] = [
  ['12.12.98', 'Мешок теперь тяжёлый!!! Раньше в него влезал весь тракт, и Див сказала, что так не бывает.'],
  ['05.12.98', 'Гонец берёт 15%. Мишка из параллельного узнал, что он гонец, и попросил настоящие 15%.'],
  ['28.11.98', 'Починил арену. Два Тестовых дрались там с сентября, один устал.'],
  ['14.11.98', 'Враги теперь притворяются. На уроке литературы это называется «подтекст».'],
  ['01.11.98', 'Каникулы!!! Сделал пятый и шестой ярусы. Спал.'],
  ['20.10.98', 'Див нарисовала гуся. До этого гусь был буквой «Г».'],
];

const square: Page = (state, { hits }) => {
  const node = here(state);
  // On the road the link leads back to the node where the hero stands, and its name is escaped
  // because link() takes markup.
  const next =
    node.type === 'gate'
      ? `Вы на Заставе. ${link('road', 'На тракт!!!', 'ar-btn ar-big')}`
      : `Вы на тракте: <b>${escape(node.name)}</b>. ${link('road', 'Вернуться туда', 'ar-btn ar-big')}`;
  // The first event runs across the top and is also the first of up to eight in the table below.
  // With no events each place has its own filler, so neither is left blank.
  return `
  <marquee scrollamount="4">${escape(state.events[0] ?? 'Сегодня на тракте сухо!!! Вчера тоже было сухо, но мокро.')}</marquee>
  <table class="ar-two"><tr><td>
    <h2>Привет, ${escape(state.hero.handle)}!!!</h2>
    <p>${next}</p>
    <p>${bars(state)}</p>
    <p>В казне: ${money(state)}</p>
    ${board(
      'Что слышно',
      state.events
        .slice(0, 8)
        .map((text) => row(escape(text)))
        .join('') || row('Пока тихо. Сходите, нашумите!!!'),
    )}
  </td><td class="ar-side">
    ${portrait(state.hero.handle, heroDrawing(state), 130)}
    ${small('Это вы. Див рисовала с натуры, по памяти.')}
    ${board('Что нового', updates.map(([day, text]) => row(`<b>${day}</b> ${text}`)).join(''), 'ar-small')}
    <p>Вы ${counterDigits(hits, 3)}-й путник!!!<br><span class="ar-small">(200 раз это я, проверял.)</span></p>
  </td></tr></table>`;
};

// ── The road ──

const road: Page = (state) => {
  const node = here(state);
  // Decides three things below: which story is told, whether there is a button to deal with
  // whoever stands here, and whether the warning is shown.
  const isBlocked = isHostile(state, node);
  const { lootBag, heat } = state.road;
  // The `after` text appears only once nobody hostile is here and the node has one; otherwise the
  // usual description stays.
  const text = !isBlocked && node.after ? node.after : node.about;
  const acts: string[] = [];
  // During a fight the way back to it is the only action offered, and the list of directions
  // further down is hidden too.
  if (isFighting(state)) acts.push(link('fight', 'Вернуться в бой', 'ar-btn ar-big'));
  else {
    if (isBlocked) acts.push(btn('patrol', 'Разобраться!!!', {}, 'ar-btn ar-big'));
    if (node.type === 'breather') {
      // Resting is offered until this node is marked in clearedNodes. The courier and the escort
      // stay available after that.
      if (!state.road.clearedNodes[node.id]) acts.push(btn('rest', 'Посидеть у огня'));
      acts.push(btn('courier', 'Отправить мешок с гонцом (−15%)'), btn('escort', 'Домой с дозором'));
    }
    // Each closed shortcut carries its key in the button, so the action knows which one to open
    // when several are listed.
    for (const [key, { name, iron }] of closedShortcuts(state))
      acts.push(btn('shortcut', `Расчистить: ${name} (${iron} жел.)`, { key }));
    // Checked here although beltButton checks again: without it an empty string would get into the
    // list.
    if (itemOf(state, state.equipped.belt)) acts.push(beltButton(state));
  }
  // The ids from reachableIds are looked up with no fallback, so each must exist in NODES. If
  // there are none, the page says so instead of showing an empty line.
  const ways = reachableIds(state).map((id) => {
    const { name, type, tier } = NODES[id]!;
    // Home and campfires are marked by what they are; other nodes show their tier as the danger.
    const mark = type === 'gate' ? 'дом' : type === 'breather' ? 'костёр' : `опасность ${tier}`;
    return btn('move', `${escape(name)} <span class="ar-small">(${mark})</span>`, { node: id }, 'ar-btn ar-way');
  });
  // Rounded for reading only. The cells get the exact weights, and isHeavy decides separately
  // about the warning, so near the limit the printed numbers alone do not explain it.
  const weight = `${Math.round(bagWeight(state))} из ${Math.round(strongBack(state))}`;
  return `
  <h2>${escape(node.name)}</h2>
  <p class="ar-tale">${escape(text)}</p>
  ${isBlocked ? '<p><b>Тут кто-то есть.</b> Пока он стоит, можно только назад.</p>' : ''}
  <p>${acts.join(' ')}</p>
  ${isFighting(state) ? '' : `<p>Куда идём? ${ways.join(' ') || 'Некуда. Придётся разбираться.'}</p>`}
  <table class="ar-two"><tr><td>${bars(state)}</td><td>
    Мешок: <b>${lootBag.groshi} гр., ${lootBag.iron} жел.</b><br>
    Вес: ${cells(bagWeight(state), strongBack(state), isHeavy(state) ? 'ar-cell-hp' : 'ar-cell-dur')} ${weight}${isHeavy(state) ? ' <b>тянет!!!</b>' : ''}<br>
    Жар тракта: ${cells(heat, 12, 'ar-cell-heat')} ${heat}
  </td></tr></table>
  ${roadMap(state)}
  ${small('Жар растёт с каждой победой: враги злее, добычи больше. Мешок не ваш, пока не дома!!!')}`;
};

/**
 * Shared by the road and the fight. Gives an empty string for an empty belt, so the fight page can
 * insert it without a test. It is declared below `road`, which works because pages are called only
 * after the module has loaded.
 */
const beltButton = (state: GameState): string => {
  const item = itemOf(state, state.equipped.belt);
  return item ? btn('belt', `С пояса: ${escape(itemTitle(item))}`) : '';
};

// ── A fight ──

function seen(state: GameState): string {
  // Needs a combat in the state; the fight page returns early when there is none.
  const { intent } = state.combat!;
  // Darkness is checked first and hides everything. The order matters: `seenStance` is used
  // without a check further down, so both cases that show no stance have to be out of the way by
  // then.
  if (intent.dark) return 'Ничего не видно!!! Бейте наугад или посветите.';
  if (intent.hidden) return 'По лицу не поймёшь. Вспоминайте его привычки.';
  const name = STANCES[intent.seenStance!].name;
  // With `read` the stance is stated as certain. Without it the same `seenStance` is offered only
  // as a guess, since it may be a feint.
  return intent.read ? `Точно задумал: <b>«${name}»</b>!!!` : `Похоже на <b>«${name}»</b>. Или притворяется.`;
}

const fight: Page = (state) => {
  const { combat } = state;
  // Only a missing combat ends up here. A finished one stays in the state and is drawn below with
  // its result.
  if (!combat)
    return `<h2>Никто не дерётся</h2><p>Красота!!! ${link('road', 'На тракт')} или ${link('arena', 'на арену')}.</p>`;
  const { foe } = combat;
  // Arena opponents are people from RIVALS and have no drawing in FOES, so rivalDrawing makes one.
  // The 'double' on the road goes the same way and gets the hero's own look.
  const drawing =
    combat.mode === 'arena' || combat.foeId === 'double'
      ? rivalDrawing(combat.foeId, state)
      : FOES[combat.foeId]!.drawing;
  // The double is no exception here: outside the arena its description comes from FOES, so it
  // needs an entry there even though its drawing is not used.
  const about =
    combat.mode === 'arena' ? RIVALS.find(({ id }) => id === combat.foeId)!.temper : FOES[combat.foeId]!.about;
  // One cell per stance, in the order of stanceIds, with its price in breath and what it beats.
  const strikes = stanceIds.map((id) => {
    const { name, beats } = STANCES[id];
    const cost = costOf(state, id);
    // Being short of breath changes only the look of the button. It can still be pressed, as a
    // tired strike is allowed and lands at half strength by the rules page.
    const isTired = state.hero.stam < cost;
    const against = Object.keys(beats).map((one) => STANCES[one as keyof typeof STANCES].name);
    // A stance that costs nothing shows +16 in place of a price. That number is written in the
    // text here and not taken from a table, so it has to be kept in step with the fight by hand.
    return `<td>${btn('strike', name, { stance: id }, `ar-btn ar-strike${isTired ? ' is-tired' : ''}`)}${small(`${cost ? `−${cost}` : '+16'} дыхания<br>бьёт: ${against.join(', ')}`)}</td>`;
  });
  // Open ground has an empty note, and the filter further down drops it together with an unused
  // slowness warning, so no stray space is left.
  const where = { open: '', narrow: 'Тесно: размах дороже.', dark: 'Темно: не видно, что он задумал.' }[combat.terrain];
  // Shown only after the end, leading back to where the fight was started from.
  const after =
    combat.mode === 'arena'
      ? link('arena', 'Обратно на арену', 'ar-btn ar-big')
      : link('road', 'Дальше!!!', 'ar-btn ar-big');
  // The first log line is the latest one and stands above the controls. It is read without a
  // check, so a combat needs at least one line before it is drawn; a finished one needs a `result`
  // as well, since the heading is chosen by it.
  const action = combat.finished
    ? `<h2>${{ won: 'Победа!!!', lost: 'Ой.', fled: 'Ушли.' }[combat.result!]}</h2><p class="ar-tale">${escape(combat.log[0]!)}</p><p>${after}</p>`
    : `<p class="ar-last">${escape(combat.log[0]!)}</p><p class="ar-intent">${seen(state)}</p><table class="ar-strikes"><tr>${strikes.join('')}</tr></table>
       <p>${beltButton(state)} ${btn('retreat', combat.mode === 'arena' ? 'Сдаться' : 'Отступить (бросить треть мешка)')}</p>
       ${small([where, isSlowed(state) ? 'Вас тянет к земле: размах стоит на 10 больше.' : ''].filter(Boolean).join(' '))}`;
  // The hero's bars show `combat.left`, not the figures on the hero. Once the fight is over, the
  // log at the bottom starts from its second line, because the first is already told under the
  // heading; while it goes on, the log starts from the first.
  return `
  <table class="ar-two ar-duel"><tr>
    <td>${portrait(state.hero.handle, heroDrawing(state))}<br><b>${escape(state.hero.handle)}</b><br>${bars(state, combat.left)}</td>
    <td class="ar-versus">${combat.finished ? '…' : `раунд<br><b>${combat.round}</b>`}</td>
    <td>${portrait(combat.foeName, drawing)}<br><b>${escape(combat.foeName)}</b><br>Здоровье ${cells(foe.hp, foe.maxHp, 'ar-cell-hp')} ${foe.hp}/${foe.maxHp}<br>Дыхание&nbsp; ${cells(foe.stam, foe.maxStam, 'ar-cell-stam')}
      ${small(`Див заметила: «${escape(about)}»`)}</td>
  </tr></table>
  ${action}
  ${board(
    'Как было',
    combat.log
      .slice(combat.finished ? 1 : 0, 9)
      .map((text) => row(escape(text)))
      .join(''),
    'ar-small',
  )}`;
};
function rivalDrawing(id: string, state: GameState): Drawing {
  // Must come before the search: the double wears what the hero wears and is not looked up among
  // the rivals.
  if (id === 'double') return heroDrawing(state);
  // The look depends on the place in RIVALS, so a rival looks the same on each visit, but moving
  // one within the list redraws those after it. The id has to be in the list, since a place of -1
  // would find no body.
  const at = RIVALS.findIndex((rival) => rival.id === id);
  // Bodies repeat every three rivals and these extras every six, while the hue moves by 67 degrees
  // each time. Place 4 gives 4 % 3 = 1, 'round', glasses and a hue of 268. Place 7 repeats the
  // body and extras of place 1, but its hue is 469, which wraps round to 109.
  const looks: readonly Drawing['more'][] = [
    ['spots'],
    ['glasses', 'beard'],
    ['hat'],
    ['coat'],
    ['glasses'],
    ['teeth'],
  ];
  return {
    body: (['tall', 'round', 'wide'] as const)[at % 3]!,
    colour: `hsl(${at * 67} 60% 55%)`,
    more: looks[at % looks.length]!,
  };
}

// ── The hero and his things ──

const statRows: readonly (readonly [Stat, string, string])[] = [
  ['vigor', 'Сила', 'здоровье и удар'],
  ['grit', 'Упорство', 'дыхание, защита и спина под мешок'],
  ['focus', 'Внимание', 'видно, что враг задумал на самом деле'],
];

const hero: Page = (state) => {
  const { hero: own } = state;
  const stats = heroStats(state);
  // The +1 button is there only while points are left. Otherwise its cell stays empty but is still
  // present, so the columns keep their places.
  const statTable = statRows.map(([id, name, about]) =>
    row(
      `<b>${name}</b>`,
      `${own[id]}`,
      own.statPoints ? btn('stat', '+1', { stat: id }) : '',
      `<span class="ar-small">${about}</span>`,
    ),
  );
  // Empty slots get a row as well, so one sees what could still be worn.
  const worn = slots.map((slot) => {
    const item = itemOf(state, state.equipped[slot]);
    return row(slotNames[slot], item ? thing(state, item) : '<i>ничего</i>');
  });
  // The belt is handled apart from the other slots because its name is filed under `consumable`,
  // not `belt`.
  const belt = itemOf(state, state.equipped.belt);
  // The chest is whatever the inventory holds minus what is worn: putting a thing on does not take
  // it out of the inventory.
  const bag = state.inventory.filter(({ uid }) => !isWorn(state, uid));
  return `
  <table class="ar-two"><tr><td>
    <h2>${escape(own.handle)}</h2>
    <p>${ORIGINS[own.originId].name}, ${ORDERS[own.orderId].name}. Уровень <b>${own.level}</b>.</p>
    <p>Опыт ${cells(own.xp, own.xpNext, 'ar-cell-dur')} ${own.xp}/${own.xpNext}</p>
    <p>${bars(state)}</p>
    <p>Удар <b>${stats.harm}</b>, защита <b>${stats.guard}</b>, чтение <b>${stats.read}</b></p>
    <p>${money(state)}</p>
  </td><td class="ar-side">${portrait(own.handle, heroDrawing(state), 130)}<br>${btn('dossier', 'Личное дело в файл')}
    <form class="ar-rename"><input name="handle" maxlength="16" size="12" autocomplete="off" aria-label="Другое имя"> <button class="ar-btn">Переименоваться</button></form></td></tr></table>
  ${board(own.statPoints ? `Свободных очков: ${own.statPoints}!!!` : 'Какой вы', statTable.join(''))}
  ${board('Надето', worn.join('') + row(slotNames.consumable, belt ? thing(state, belt) : '<i>ничего</i>'))}
  ${board('Сундук', bag.map((item) => row(thing(state, item))).join('') || row('Пусто. Эхо приличное!!!'))}
  ${board(
    'Дневник вылазок',
    state.entries
      .slice(0, 8)
      .map((text) => row(escape(text)))
      .join('') || row('Пока ни одной. Дневник новый, пахнет клеем!!!'),
    'ar-small',
  )}`;
};

/**
 * A thing with its button, shared by the worn list, the belt and the chest. Every item drawn here
 * must have its template in ITEMS, or reading `about` fails.
 */
function thing(state: GameState, item: Item): string {
  const template = ITEMS[item.itemId]!;
  // The same uid goes with either button; only the action differs, depending on whether the thing
  // is worn right now.
  const act = isWorn(state, item.uid)
    ? btn('off', 'Снять', { uid: item.uid })
    : btn('equip', 'Надеть', { uid: item.uid });
  return `${act} <b>${escape(itemTitle(item))}</b> ${durCells(item)} <span class="ar-small">${gives(template, item.temper)} ${template.about}</span>`;
}

/** The outpost serves whoever is on the road, and says how. */
const bringer = (state: GameState, text: string): string =>
  here(state).type === 'gate' ? '' : `<p><b>${text}</b></p>`;

const smith: Page = (state) => {
  // Belt items are left out, in line with durCells, which shows no durability for them. Worn
  // things stay in the list so they can be mended and tempered without taking them off.
  const rows = state.inventory
    .filter(({ itemId }) => ITEMS[itemId]!.slot !== 'consumable')
    .map((item) => {
      const { uid } = item;
      // A cost of zero means there is nothing to mend, and the button gives way to a note.
      const mend = repairCost(state, item);
      const forge = temperCost(item);
      const melt = smeltGives(state, item);
      // Two limits show in the buttons: tempering is offered only below level 5, and a worn thing
      // cannot go into the furnace until it is taken off.
      return row(
        `<b>${escape(itemTitle(item))}</b><br>${durCells(item)}`,
        mend ? btn('repair', `Починить: ${mend} гр.`, { uid }) : '<span class="ar-small">целое</span>',
        item.temper < 5
          ? btn('temper', `Проковать: ${forge.groshi} гр., ${forge.iron} жел.`, { uid })
          : '<span class="ar-small">лучше некуда</span>',
        isWorn(state, uid)
          ? '<span class="ar-small">надето</span>'
          : btn('smelt', `В горн: +${melt.iron} жел., +${melt.groshi} гр.`, { uid }),
      );
    });
  return `<h2>Кузница Громова</h2>
  <p>Громов не разговаривает, он стучит. Если стучит одобрительно, значит, вещь хорошая. У вас ${money(state)}.</p>
  ${bringer(state, 'Вы на тракте? Ничего!!! Мишка возит железки на велосипеде. Громов стучит, Мишка звенит.')}
  ${board('Что принесли', rows.join('') || row('Ничего. Громов посмотрел на вас и проковал табуретку.'))}
  ${small('Проковка: +10% ко всему, что даёт вещь, +4 к прочности. Сломанная вещь висит, но не помогает!!!')}`;
};

/**
 * Zero and missing costs are dropped before joining: 120 groshi, no iron and 2 tokens read as "120
 * гр., жетоны: 2".
 */
const price = ({ costGroshi, costIron, costTokens }: Template): string =>
  [costGroshi && `${costGroshi} гр.`, costIron && `${costIron} жел.`, costTokens && `жетоны: ${costTokens}`]
    .filter(Boolean)
    .join(', ');

const shop: Page = (state) => {
  const { hero: own } = state;
  // A shelf for each slot name, in that order. One with nothing for sale still shows its heading.
  const shelves = Object.entries(slotNames).map(([slot, name]) => {
    const rows = Object.entries(ITEMS)
      .filter(([id, item]) => item.slot === slot && isForSale(id))
      .map(([id, item]) => {
        // A template may leave a cost out. Without these zeros the comparison would be with
        // undefined, which is false, and the thing would look too dear for anyone.
        const { costGroshi = 0, costIron = 0, costTokens = 0 } = item;
        // All three currencies have to suffice at once; plenty of one does not make up for
        // another.
        const canPay = own.groshi >= costGroshi && own.iron >= costIron && own.tokens >= costTokens;
        // Too dear changes only the look: the button stays and still names the item to buy.
        const style = canPay ? 'ar-btn' : 'ar-btn is-dear';
        return row(
          btn('buy', price(item), { item: id }, style),
          `<b>${item.name}</b> <span class="ar-small">${gives(item)}</span>`,
          `<span class="ar-small">${item.about}</span>`,
        );
      });
    return board(name, rows.join(''));
  });
  return `<h2>Лавка «Всё есть, кроме сдачи»</h2><p>У вас ${money(state)}.</p>
  ${bringer(state, 'Вы на тракте? Привезём!!! Мишка на велосипеде, он всё равно катается.')}${shelves.join('')}`;
};

const commission: Page = (state) => {
  // Lots of other people. A lot has no uid of its own, so a blank one is filled in to make it fit
  // durCells, which does not read it. Title, note and seller are escaped, while the properties
  // come from the item table.
  const theirs = state.commissionLots
    .filter(({ mine }) => !mine)
    .map((lot) =>
      row(
        btn(
          'lot',
          `${lot.priceGroshi} гр.`,
          { lot: lot.lotId },
          state.hero.groshi >= lot.priceGroshi ? 'ar-btn' : 'ar-btn is-dear',
        ),
        `<b>${escape(itemTitle(lot))}</b><br>${durCells({ uid: '', ...lot })}`,
        `<span class="ar-small">${gives(ITEMS[lot.itemId]!, lot.temper)}<br>«${escape(lot.note)}»<br>${escape(lot.seller)}</span>`,
      ),
    );
  // The hero's own lots lie in the same list and are told apart by `mine`. They can be taken back
  // by lot id, and the whole table is hidden when there are none.
  const own = state.commissionLots
    .filter(({ mine }) => mine)
    .map((lot) =>
      row(`<b>${escape(itemTitle(lot))}</b>`, `${lot.priceGroshi} гр.`, btn('withdraw', 'Забрать', { lot: lot.lotId })),
    );
  // Worn things are not offered, so nothing can be sold off the hero's back. The price on the
  // button is the one lotPrice sets; the player does not choose it.
  const offers = state.inventory
    .filter(({ uid }) => !isWorn(state, uid))
    .map((item) =>
      row(
        `<b>${escape(itemTitle(item))}</b> ${durCells(item)}`,
        btn('offer', `Сдать за ${lotPrice(item)} гр.`, { uid: item.uid }),
      ),
    );
  return `<h2>Комиссионка</h2>
  <p>Чужие вещи с чужими историями. У вас ${money(state)}.</p>
  ${board('На прилавке', theirs.join(''))}
  ${own.length ? board('Ваше', own.join('')) : ''}
  ${board('Сдать своё', offers.join('') || row('Нечего. То, что надето, сначала снимите.'))}
  ${small('Всё купят, пока вы ходите. Цену называю я: проверял по формуле!!!')}`;
};

const contracts: Page = (state) => {
  // Zero rewards are dropped. Experience is always a non-empty string, so it stays even at 0 and
  // the cell is never blank.
  const reward = ({ reward: { groshi, iron, tokens, xp } }: Contract) =>
    [groshi && `${groshi} гр.`, iron && `${iron} жел.`, tokens && `жетоны: ${tokens}`, `опыт ${xp}`]
      .filter(Boolean)
      .join(', ');
  // Taken and open contracts share this row and differ only in the last cell: a bar, a claim
  // button or a take button.
  const paper = (contract: Contract, act: string) =>
    row(
      `<b>${contract.name}</b><br><span class="ar-small">${contract.from}: «${contract.about}»</span>`,
      `<span class="ar-small">${reward(contract)}</span>`,
      act,
    );
  const taken = takenContracts(state).map((contract) => {
    const progress = progressOf(state, contract);
    // Progress may run past the goal, for instance when one haul brings more than was asked, so
    // this is not a test for equality.
    const isDone = progress >= contract.required;
    // Small goals get one cell per step: 2 of 3 lights two cells out of three. Larger ones are
    // squeezed into ten: 12 of 50 is 2.4, so two are lit.
    const bar = `${cells(progress, contract.required, 'ar-cell-dur', Math.min(10, contract.required))} ${progress}/${contract.required}`;
    return paper(contract, isDone ? btn('claim', 'Сдать!!!', { id: contract.id }, 'ar-btn ar-big') : bar);
  });
  const open = openContracts(state).map((contract) => paper(contract, btn('take', 'Взять', { id: contract.id })));
  // Claimed contracts stay in the state with a mark, which is why they can be counted here.
  const done = Object.values(state.contracts).filter(({ claimed }) => claimed).length;
  return `<h2>Доска</h2>
  ${board('В кармане', taken.join('') || row('Пусто. Возьмите бумажку, с ней веселее идти!!!'))}
  ${board('На гвоздике', open.join('') || row('Всё сняли. Новые повесят, когда вы подрастёте.'))}
  <p class="ar-small">Сдано бумаг: ${done}.</p>`;
};

// ── People ──

const arena: Page = (state) => {
  // Fights are held only at the outpost. Elsewhere the ladder can still be read, but the challenge
  // buttons go and a notice explains why.
  const isHome = here(state).type === 'gate';
  // The rank is the place in what ladder() returns, counted from one, so the order has to be
  // settled there. The rows are written out by hand because row() cannot put a class on the
  // player's own line. An entry without a rivalId gets no challenge button.
  const rows = ladder(state).map(
    ({ handle, city, orderId, level, rating, wins, losses, isPlayer, rivalId }, at) =>
      `<tr${isPlayer ? ' class="is-own"' : ''}>${[
        `${at + 1}`,
        `<b>${escape(handle)}</b><br><span class="ar-small">${escape(city)}</span>`,
        ORDERS[orderId].name,
        `${level}`,
        `<b>${rating}</b>`,
        `${wins}:${losses}`,
        rivalId && isHome ? btn('challenge', 'Вызвать', { rival: rivalId }) : '',
      ]
        .map((field) => `<td>${field}</td>`)
        .join('')}</tr>`,
  );
  return `<h2>Арена</h2>
  <p>Здесь дерутся люди, а люди не притворяются, они просто не говорят!!! Что задумано, видно через раз. У каждого свои привычки: смотрите, что было в прошлый раз. За победу над тем, кто выше вас, дают жетон.</p>
  ${isHome ? '' : `<p><b>Вы на тракте, а дерутся на Заставе!!!</b> Вернётесь, тогда и вызывайте. ${link('road', 'На тракт', 'ar-btn')}</p>`}
  ${board('Лестница', `<tr class="ar-small"><td>№</td><td>Кто</td><td>Чей</td><td>Ур.</td><td>Рейтинг</td><td>Бои</td><td></td></tr>${rows.join('')}`)}`;
};

const chat: Page = (state) => {
  // The same key picks the channel's description, its lines and the door to highlight, so it must
  // be one of CHAT_CHANNELS.
  const room = roomOf(state);
  const { name, about } = CHAT_CHANNELS[room]!;
  const doors = Object.entries(CHAT_CHANNELS).map(([id, { name: label }]) =>
    btn('room', label, { room: id }, id === room ? 'ar-btn is-on' : 'ar-btn'),
  );
  // A room where nobody has spoken may have no list yet; it then counts as empty and gets the
  // quiet note. Author and text are both escaped, since the player types them.
  const lines = (state.chat[room] ?? []).map(
    ({ author, text, isOwn }) => `<p${isOwn ? ' class="is-own"' : ''}><b>${escape(author)}:</b> ${escape(text)}</p>`,
  );
  return `<h2>${name}</h2><p>${doors.join(' ')}</p><p class="ar-small">${about}</p>
  <div class="ar-talk">${lines.join('') || '<p><i>Тихо. Поздоровайтесь, и все проснутся.</i></p>'}</div>
  <form class="ar-say"><input id="ar-chat-input" name="text" maxlength="140" size="52" autocomplete="off"> <button class="ar-btn">Сказать</button></form>`;
};

const beasts: Page = (state) => {
  // Goes through all foes, met or not, so the table keeps its size and order and the gaps show how
  // many are still to be found.
  const met = Object.entries(FOES).map(([id, { name, about, drawing, habit, tier }]) => {
    const count = state.met[id];
    // Compared with undefined on purpose: a count of 0 is a foe who was met but not yet beaten,
    // and he does get his portrait.
    if (count === undefined) return `<td class="ar-unmet">?<br><span class="ar-small">опасность ${tier}</span></td>`;
    // The habit is shown from the third victory on, as the names of his stances in order.
    const often = count >= 3 ? `<br><b>${habit.map((stance) => STANCES[stance].name).join(' → ')}</b>` : '';
    return `<td>${portrait(name, drawing, 90)}<br><b>${name}</b><br><span class="ar-small">${about}${often}<br>побед: ${count}</span></td>`;
  });
  // Cuts the cells into rows of five, the last one possibly shorter: 12 foes make ceil(12 / 5) = 3
  // rows, the third with two cells.
  const rows = Array.from(
    { length: Math.ceil(met.length / 5) },
    (_, at) => `<tr>${met.slice(at * 5, at * 5 + 5).join('')}</tr>`,
  );
  return `<h2>Зверинец Див</h2>
  <p>Все, кого вы встретили. Кого победили три раза, того Див записала по порядку: что он делает, когда не устал и не капризничает.</p>
  <table class="ar-beasts">${rows.join('')}</table>`;
};

/**
 * The table of who beats whom is built from STANCES, so it follows changes there. The prose around
 * it is fixed and has to be kept true by hand, the 15% and the half strength included.
 */
const rules: Page = () => `
  <h2>Как играть (для тех, кто не понял)</h2>
  <ol>
    <li>Выйти с Заставы. Там, где кто-то стоит, разобраться. Что нашли, лежит в <b>мешке</b>.</li>
    <li>Мешок ваш, только когда он <b>дома</b>. Проиграли бой: мешок остался там!!!</li>
    <li>У костров можно отдохнуть, отправить мешок с гонцом или уйти домой с дозором.</li>
    <li>Каждая победа греет тракт. Жарко: враги злее, добыча больше. Когда хватит, решаете вы. Я обычно решаю поздно.</li>
  </ol>
  ${board(
    'Кто кого',
    stanceIds
      .map((id) =>
        row(
          `<b>${STANCES[id].name}</b>`,
          Object.entries(STANCES[id].beats)
            .map(([loser, why]) => `бьёт <b>${STANCES[loser as keyof typeof STANCES].name}</b>: ${why}`)
            .join('<br>'),
        ),
      )
      .join(''),
  )}
  <p>Если оба сделали одно и то же, достаётся обоим, но вполсилы. Кто запыхался, бьёт вполсилы. Кто закрылся, отдышался!!!</p>
  <p>У каждого врага <b>привычки</b>. Див их замечает и пишет под рисунком. Мне она не подсказывает.</p>`;

/**
 * Uses neither state nor visit. Both portraits have their drawings written out here instead of
 * being looked up by id.
 */
const author: Page = () => `
  <h2>Про меня!!!</h2>
  <table class="ar-two"><tr><td>
  <p>Меня зовут Кирилл, 9 «Б», ник <b>Dize</b>. Сестру зовут Дивна, 8 лет, поэтому <b>Див</b>. Вместе получается <b>DIZEDIV</b>!!! Она сначала хотела DIVDIZE. Мы бросали монетку, монетка закатилась под сервер и до сих пор там, так что технически ничья.</p>
  <p>Игру я пишу с сентября. Сначала это была таблица умножения для Див: победил семью восемь, прошёл дальше. Потом она нарисовала гуся и спросила, куда он идёт. Я сказал: по тракту. Она спросила, а что в конце. И вот!!!</p>
  <p>Если вы дошли до края тракта и там написано «стройка», это правда. Я каждый вечер кладу немного. Иногда один кирпич. Но он же есть!!!</p>
  <p>Сервер дал Сан Саныч (физика). Он сказал: «Чтобы я этого не видел». Сейчас он девятый уровень.</p>
  </td><td class="ar-side">${portrait('Dize', { body: 'tall', colour: '#48c', more: ['glasses'] }, 120)}<br>${portrait('Див', { body: 'round', colour: '#e6a', more: ['crown'] }, 100)}
  ${small('Это мы. Корона была только у неё.')}</td></tr></table>
  ${board('Частые вопросы', row('Можно дать мне денег в игре?', 'Нет!!!') + row('А Маше?', 'Маша сама заработала!!!') + row('Почему всё с тремя восклицательными?', 'На клавиатуре залип «1» вместе с шифтом. Потом починил, но уже привык!!!') + row('Будет продолжение?', 'Оно уже идёт. Вы же играете.'))}`;

/**
 * The Record type asks for a page under every key of ROUTES, so a route added there without a page
 * here does not pass the type check.
 */
export const pages: Readonly<Record<Route, Page>> = {
  gate,
  square,
  road,
  fight,
  hero,
  contracts,
  smith,
  shop,
  commission,
  arena,
  chat,
  beasts,
  rules,
  author,
};
/**
 * A ready string, not a Page: it needs no state and is built once on loading. It has no key in
 * `pages`, and the signs and notices take 'missing' as the route in its place.
 */
export const missingPage = `<h2>Такой страницы нет!!!</h2><p>Или ещё нет. Или я её удалил, когда удалял другую. ${link('square', 'На площадь')}, там все.</p>`;
