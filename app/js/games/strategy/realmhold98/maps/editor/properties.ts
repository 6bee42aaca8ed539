/*
 * Fills the side panel of the map editor from the current selection. renderProperties asks
 * heroPanel or objectPanel for a list of nodes, adds what the last check reported and replaces the
 * whole content of the root. An object's rows depend on its entry in OBJ: its kind, whether it is
 * flagged or held, and whether it is a town. Controls write straight into the selected object or
 * hero, as a rule inside `editor.edit`, so a change and its bookkeeping in the editor stay
 * together.
 */
import { make } from '#lib/make.ts';
import * as MapFile from '../../rules/map-file.ts';
import type { FactionId, MapObject, Mood, MoonId, PlacedHero, ResourceId, StackPlan } from '../../rules/types.ts';
import { sealNames } from '../../rules/visits.ts';
import { ARTIFACTS } from '../../tables/artifacts.ts';
import { BUILDINGS } from '../../tables/buildings.ts';
import { RESOURCES } from '../../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../../tables/factions.ts';
import { HEROES } from '../../tables/heroes.ts';
import { MOONS } from '../../tables/moons.ts';
import { OBJ } from '../../tables/objects.ts';
import { SPELLS } from '../../tables/spells.ts';
import { UNITS } from '../../tables/units.ts';
import { askEvent } from './dialogs.ts';
import type { Editor } from './editor.ts';
import { moods, seatChoices } from './palette.ts';
import { button, type Choice, field, heading, note, number, row, select, text } from './parts.ts';

/**
 * The empty choice comes first and means no creature, which the army rows need. guardRows cuts it
 * off with `slice(1)`, because a guard must be somebody; keep it in the first place.
 */
const unitChoices: readonly Choice[] = [
  ['', '—'],
  ...Object.values(UNITS)
    .filter(({ faction }) => faction !== 'machine')
    .map(({ id, many }): Choice => [id, many]),
];

/** Exactly seven rows: a creature, and how many. */
function armyRows(
  editor: Editor,
  title: string,
  army: readonly (StackPlan | null | undefined)[],
  change: (army: (StackPlan | null)[]) => void,
): HTMLElement {
  const box = make('div', 'army', heading(title));
  // Pads a short army with nulls and reads no further than the seventh place: an army of two shows
  // two stacks and five empty rows.
  const all = Array.from({ length: 7 }, (_, at) => army[at] ?? null);
  // Builds a new list of seven with one place changed and hands it to `change`, so the caller
  // decides whether the empty places are kept or dropped.
  const set = (at: number, stack: StackPlan | null) =>
    editor.edit(() => change(all.map((one, index) => (index === at ? stack : one))));
  all.forEach((stack, at) => {
    const line = make('div', 'row');
    // Choosing the empty entry clears the place. Choosing a creature keeps the stack's other
    // fields and its count, and an empty place starts with 10. The count box appears only beside a
    // stack.
    line.append(
      select(unitChoices, stack?.unit ?? '', (unit) =>
        set(at, unit ? { ...stack, unit, count: stack?.count ?? 10 } : null),
      ),
      stack ? number(stack.count, 1, 99999, (count) => set(at, { ...stack, count })) : '',
    );
    box.append(line);
  });
  return box;
}

type Add = (...parts: (Node | string)[]) => void;

function townRows(editor: Editor, object: MapObject, add: Add): void {
  const { doc } = editor;
  const change = (fields: Partial<MapObject>) => editor.edit(() => Object.assign(object, fields));
  add(
    row(
      'Имя',
      field(object.name ?? '', (name) => change({ name })),
    ),
  );
  const faction = object.faction ?? 'league';
  add(
    row(
      'Народ',
      select(
        FACTION_ORDER.map((id) => [id, FACTIONS[id].name]),
        faction,
        (next) =>
          editor.edit(() => {
            // A seat that calls this town its own must follow it: its list of possible peoples
            // shrinks to the one chosen here, otherwise the seat could begin with a people other
            // than its town's.
            object.faction = next as FactionId;
            const seat = doc.players.find(({ town }) => town === object.id);
            if (seat) seat.factions = [next as FactionId];
          }),
      ),
    ),
  );
  const built = make('details', 'built', make('summary', '', `Построено: ${object.built?.length ?? 0}`));
  for (const { id, name } of Object.values(BUILDINGS[faction])) {
    // `field` reports a value, which says nothing about a tick, so its callback is left empty and
    // a second listener reads `checked` instead.
    const box = field('', () => {}, 'checkbox');
    box.checked = object.built?.includes(id) ?? false;
    box.addEventListener('change', () => {
      // This handler changes the object without `editor.edit`, so the snapshot has to be taken
      // before `built` is replaced; taken later it would hold the new state.
      editor.snapshot();
      // The building is first taken out and then added again if ticked, so it cannot stand in the
      // list twice.
      const others = (object.built ?? []).filter((one) => one !== id);
      object.built = box.checked ? [...others, id] : others;
    });
    built.append(row(name, box));
  }
  add(built);
}

/** Where gates and whirlpools let one out again. */
function linkRow(editor: Editor, object: MapObject, add: Add): void {
  const type = OBJ[object.t]!;
  const { doc } = editor;
  // Partners are the other objects of the same kind, so a gate is offered gates and a whirlpool
  // whirlpools. The object itself is left out.
  const others = doc.map.objs.filter((one) => one !== object && OBJ[one.t]?.kind === type.kind);
  const choices = others.map(
    (one): Choice => [String(one.id), `${one.name ?? OBJ[one.t]!.name} ${one.c}, ${one.r}${one.l ? ', Подлунье' : ''}`],
  );
  add(
    row(
      'Куда ведёт',
      select([['', '(нет)'], ...choices], String(object.link ?? ''), (id) =>
        editor.edit(() => {
          if (!id) delete object.link;
          else {
            // Option values are strings while ids are numbers, so the key is converted before it
            // is stored and compared. Choosing gate 12 from gate 7 also sets 12's link to 7; for a
            // 'portal1' that way back is not written.
            object.link = Number(id);
            const other = others.find((one) => one.id === object.link);
            if (other && object.t !== 'portal1') other.link = object.id;
          }
        }),
      ),
    ),
  );
}

function guardRows(editor: Editor, object: MapObject, add: Add): void {
  const change = (fields: Partial<MapObject>) => editor.edit(() => Object.assign(object, fields));
  add(
    row(
      'Кто',
      select(unitChoices.slice(1), object.unit ?? 'wolves', (unit) => change({ unit })),
    ),
  );
  // `max` follows the count at three times its size: 10 creatures get a `max` of 30.
  add(
    row(
      'Сколько',
      number(object.count ?? 10, 1, 99999, (count) => change({ count, max: count * 3 })),
    ),
  );
  add(
    row(
      'Нрав',
      select(moods, object.mood ?? 'hostile', (mood) => change({ mood: mood as Mood })),
    ),
  );
}

/** What only some kinds of places have. */
function kindRows(editor: Editor, object: MapObject, add: Add): void {
  const type = OBJ[object.t]!;
  const change = (fields: Partial<MapObject>) => editor.edit(() => Object.assign(object, fields));
  // Writes the chosen key under the field named by `key`, so one helper serves artifacts, spells
  // and prisoners. A value that is not set selects the empty string.
  const pickOf = (label: string, choices: readonly Choice[], value: string | undefined, key: keyof MapObject) =>
    add(
      row(
        label,
        select(choices, value ?? '', (next) => change({ [key]: next })),
      ),
    );
  if (type.kind === 'monster') guardRows(editor, object, add);
  if (type.kind === 'artifact')
    pickOf(
      'Вещь',
      Object.values(ARTIFACTS).map(({ id, name }) => [id, name]),
      object.art,
      'art',
    );
  // A type without a circle offers the spells of all circles; with circle 2 it offers those of
  // circle 2 alone.
  if (type.kind === 'scroll' || type.kind === 'shrine')
    pickOf(
      'Заклинание',
      Object.values(SPELLS)
        .filter(({ circle }) => !type.circle || circle === type.circle)
        .map(({ id, name }) => [id, name]),
      object.spell,
      'spell',
    );
  if (type.kind === 'chest')
    add(
      row(
        'Щедрость',
        number(object.offer ?? 0, 0, 3, (offer) => change({ offer })),
      ),
    );
  if (type.kind === 'resource')
    add(
      row(
        'Сколько',
        number(object.amount ?? 0, 0, 99999, (amount) => change({ amount })),
      ),
    );
  if (type.kind === 'vault')
    add(
      row(
        'Ярус',
        number(object.tier ?? 0, 0, 3, (tier) => change({ tier })),
      ),
    );
  if (type.kind === 'lore')
    add(
      row(
        'Надпись',
        text(object.text ?? '', 4, (words) => change({ text: words })),
      ),
    );
  if (type.kind === 'prison')
    pickOf(
      'Герой',
      [['', 'Кто попался'], ...Object.values(HEROES).map(({ id, name }): Choice => [id, name])],
      object.hid ?? '',
      'hid',
    );
  // The select works with the seal's place in `sealNames` as text, while `color` holds it as a
  // number; an object without one shows seal 0.
  if (type.kind === 'sealkeeper' || type.kind === 'sealgate')
    add(
      row(
        'Печать',
        select(
          sealNames.map((name, at) => [String(at), name]),
          String(object.color ?? 0),
          (color) => change({ color: Number(color) }),
        ),
      ),
    );
  if (type.kind === 'moongate')
    add(
      row(
        'Луна',
        select(
          MOONS.map(({ id, name }) => [id, name]),
          object.moon ?? 'gold',
          (moon) => change({ moon: moon as MoonId }),
        ),
      ),
    );
  if (type.kind === 'quest' || type.kind === 'questgate') questRows(editor, object, add);
  if (type.kind === 'portal' || type.kind === 'whirlpool') linkRow(editor, object, add);
}

function objectPanel(editor: Editor, object: MapObject): (Node | string)[] {
  const type = OBJ[object.t]!;
  const { doc } = editor;
  const change = (fields: Partial<MapObject>) => editor.edit(() => Object.assign(object, fields));
  const parts: (Node | string)[] = [heading(MapFile.objName(object)), note(type.about || type.name)];
  const add = (...more: (Node | string)[]) => void parts.push(...more);
  if (type.flagged)
    add(
      row(
        'Владелец',
        select([['-1', 'Ничьё'], ...seatChoices(editor)], String(object.owner), (owner) =>
          editor.edit(() => {
            // Ownership of a town is kept in two places, the object and the seats. After the owner
            // is set, seats that held this town as their own let go of it, and the new owner takes
            // it only if he has none. Given to seat 2, who already has a home, the town becomes
            // his without replacing that home. With -1 there is no such seat and the last step
            // does nothing.
            object.owner = Number(owner);
            if (object.t !== 'town') return;
            for (const seat of doc.players) if (seat.town === object.id) seat.town = null;
            const seat = doc.players[object.owner];
            if (seat && seat.town === null) seat.town = object.id;
          }),
        ),
      ),
    );
  if (object.t === 'town') townRows(editor, object, add);
  kindRows(editor, object, add);
  if (type.held || type.kind === 'vault')
    add(
      armyRows(editor, 'Гарнизон', object.garrison ?? [], (army) => {
        // Empty places stay in the list as null, so a stack keeps its position. The zeros for
        // `stars` and `vet` come before the spread and yield to whatever the stack already has.
        object.garrison = army.map((stack) => stack && { stars: 0, vet: 0, ...stack });
      }),
    );
  if (type.kind !== 'scenery') {
    add(
      row(
        'Метка',
        field(object.tag ?? '', (tag) => change({ tag: tag.trim().replace(/\s+/g, '_') })),
      ),
    );
    add(
      row(
        'При встрече',
        text(object.msg ?? '', 2, (msg) => change({ msg })),
      ),
    );
    add(
      button('Событие...', () => {
        // An event finds its place by tag, so a place without one gets a tag from its type and id,
        // such as `inn12`, before the dialog opens.
        if (!object.tag) object.tag = `${object.t}${object.id}`;
        askEvent(editor, null, { on: type.kind === 'monster' ? 'defeat' : 'visit', tag: object.tag });
      }),
      button('Поставить охрану', () => editor.addGuard(object)),
    );
  }
  return [...parts, button('Убрать', () => editor.remove())];
}

function questRows(editor: Editor, object: MapObject, add: Add): void {
  // An object without a quest is shown as asking for 1000 gold; nothing is stored until one of the
  // controls is changed.
  const quest = object.quest ?? { kind: 'res', res: { gold: 1000 } };
  // Only the first resource of the quest is shown. As `set` writes a fresh quest with a single
  // resource, changing either control of a quest for wood and ore leaves just the one that was on
  // show.
  const [res = 'gold', amount = 1000] = Object.entries(quest.res ?? {})[0] ?? [];
  const choices: Choice[] = [['foes', 'Победить врагов'], ...RESOURCES.map(({ id, name }): Choice => [id, name])];
  const set = (what: string, count: number) =>
    editor.edit(() => {
      object.quest = what === 'foes' ? { kind: 'foes', count } : { kind: 'res', res: { [what as ResourceId]: count } };
    });
  // Both controls rewrite the whole quest, so each has to pass on the current value of the other:
  // changing the amount keeps `what`, and changing `what` keeps the amount.
  const what = quest.kind === 'foes' ? 'foes' : res;
  const count = quest.kind === 'foes' ? (quest.count ?? 1) : amount;
  add(
    row(
      'Просит',
      select(choices, what, (next) => set(next, count)),
    ),
    row(
      'Сколько',
      number(count, 1, 99999, (next) => set(what, next)),
    ),
  );
  // Gates ask for something too but have no reward rows, so they stop here.
  if (OBJ[object.t]!.kind !== 'quest') return;
  add(
    row(
      'Даст золота',
      number(object.reward?.gold ?? 0, 0, 99999, (gold) =>
        editor.edit(() => (object.reward = { ...object.reward, gold })),
      ),
    ),
    row(
      'Даст опыта',
      number(object.reward?.xp ?? 0, 0, 99999, (xp) => editor.edit(() => (object.reward = { ...object.reward, xp }))),
    ),
  );
}

function heroPanel(editor: Editor, hero: PlacedHero): (Node | string)[] {
  const change = (fields: Partial<PlacedHero>) => editor.edit(() => Object.assign(hero, fields));
  const roster: Choice[] = [
    ['', 'Случайный герой'],
    ...Object.values(HEROES).map(({ id, name }): Choice => [id, name]),
  ];
  const artifacts: Choice[] = [
    ['', 'Дать вещь…'],
    ...Object.values(ARTIFACTS).map(({ id, name }): Choice => [id, name]),
  ];
  return [
    heading(hero.hid ? HEROES[hero.hid]!.name : 'Случайный герой'),
    row(
      'Кто',
      select(roster, hero.hid ?? '', (hid) => change({ hid: hid || null })),
    ),
    row(
      'Игрок',
      select(seatChoices(editor), String(hero.owner), (owner) => change({ owner: Number(owner) })),
    ),
    row(
      'Опыт',
      number(hero.xp ?? 0, 0, 770000, (xp) => change({ xp })),
    ),
    row(
      'Сторожит',
      number(hero.patrol ?? 0, 0, 30, (patrol) => change({ patrol })),
    ),
    row(
      'Метка',
      field(hero.tag ?? '', (tag) => change({ tag: tag.trim() })),
    ),
    row(
      'Вещи',
      select(artifacts, '', (art) => art && change({ arts: [...(hero.arts ?? []), art] })),
    ),
    ...(hero.arts ?? []).map((art, at) =>
      button(`Забрать: ${ARTIFACTS[art]?.name ?? art}`, () =>
        change({ arts: hero.arts!.filter((_, index) => index !== at) }),
      ),
    ),
    armyRows(editor, 'Войско', hero.army ?? [], (army) => {
      // Unlike a garrison, a hero's army is stored without its gaps: a stack placed in the fifth
      // row of an otherwise empty army comes back in the first.
      hero.army = army.filter((stack) => stack !== null);
    }),
    button('Убрать', () => editor.remove()),
  ];
}

/** What can be set of the chosen thing, and what the last check has found. */
export function renderProperties(editor: Editor, root: HTMLElement): void {
  const { sel, lastCell, issues, level } = editor;
  const parts: (Node | string)[] = sel?.hero
    ? heroPanel(editor, sel.hero)
    : sel?.obj
      ? objectPanel(editor, sel.obj)
      : [
          heading('Ничего не выбрано'),
          note(
            'Щёлкните объект, чтобы увидеть свойства, и тащите мышью, чтобы передвинуть. Правая кнопка снимает инструмент.',
          ),
        ];
  // The last clicked cell matters only while nothing is selected; the cell and the current level
  // are handed to the event dialog as its starting values.
  if (!sel && lastCell)
    parts.push(
      heading(`Клетка ${lastCell.c}, ${lastCell.r}`),
      button('Событие на этой клетке...', () => askEvent(editor, null, { on: 'cell', ...lastCell, l: level })),
    );
  if (issues.length > 0) {
    parts.push(heading('Проверка'));
    for (const issue of issues) {
      const isError = issue.level === 'error';
      const line = button(`${isError ? 'Ошибка' : 'Замечание'}: ${issue.text}`, () => {
        // An issue about the map as a whole has no cell to go to, so its button does nothing.
        if (issue.c === undefined || issue.r === undefined) return;
        if (issue.obj) editor.sel = { obj: issue.obj };
        editor.goTo(issue.c, issue.r, issue.l);
      });
      line.classList.toggle('is-error', isError);
      parts.push(line);
    }
  }
  root.replaceChildren(...parts);
}
