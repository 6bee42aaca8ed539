/*
 * Fills the boxes that the editor opens for new and stored maps, seats, goals, scenes and events.
 * Each function builds its controls inside editor.dialog, and their handlers change the document
 * through editor.edit, so that a change can be taken back. Boxes whose rows depend on the data are
 * closed and opened again after a change. Replacing the whole document goes through confirmLoss
 * and setDoc instead, which starts a new undo history.
 */
import { make } from '#lib/make.ts';
import { mapStore } from '../../front/slots.ts';
import * as MapFile from '../../rules/map-file.ts';
import { eventText, parseEvent } from '../../rules/script.ts';
import type { Goal, GoalKind, MapEvent, ResourceId } from '../../rules/types.ts';
import { ARTIFACTS } from '../../tables/artifacts.ts';
import { PLAYER_NAMES, RESOURCES } from '../../tables/constants.ts';
import { docOf, LIST, loadFiles } from '../list.ts';
import { make as generate, playersFor, TEMPLATES } from '../rmg/make.ts';
import type { Editor } from './editor.ts';
import { button, type Choice, field, heading, note, number, row, select, text } from './parts.ts';

/** A blank map, or one made by chance to begin with. */
export function askNew(editor: Editor): void {
  // Holds what the controls report until the map is asked for. The starting values are repeated in
  // the controls below, and the two have to agree, or an untouched control would show something
  // else than what is made.
  const wish = { w: 48, players: 2, levels: 1, template: '' };
  const templates: Choice[] = [
    ['', 'Чистый луг'],
    ...Object.entries(TEMPLATES).map(([id, { name }]): Choice => [id, name]),
  ];
  editor.dialog(
    'Новая карта',
    (body) => {
      body.append(
        row(
          'Размер',
          select(
            ['36', '48', '72', '96', '128'].map((side) => [side, `${side} × ${side}`]),
            '48',
            (side) => {
              wish.w = Number(side);
            },
          ),
        ),
        row(
          'Игроков',
          number(2, 1, 8, (players) => {
            wish.players = players;
          }),
        ),
        row(
          'Уровней',
          number(1, 1, 2, (levels) => {
            wish.levels = levels;
          }),
        ),
        row(
          'Начать с',
          select(templates, '', (template) => {
            wish.template = template;
          }),
        ),
      );
    },
    [
      [
        'Создать',
        () =>
          editor.confirmLoss('Новая карта', () => {
            const { w, players, levels, template } = wish;
            if (!template) {
              editor.setDoc(MapFile.blank({ w, players, levels }));
              return;
            }
            // A template may not allow the wished number of players at this size; then its first
            // allowed number is taken. If it allows none, count is undefined, nothing is generated
            // and the status line says so.
            const count = playersFor(template, w).includes(players) ? players : playersFor(template, w)[0];
            const made =
              count !== undefined &&
              generate({
                template,
                w,
                levels,
                seed: Date.now() % 1e9,
                seats: Array.from({ length: count }, () => ({ faction: 'random' as const })),
              });
            // The document is replaced only when one was made, so a failed attempt leaves the
            // present map alone.
            if (made && made.doc !== null) editor.setDoc(made.doc);
            else editor.say('Такая земля не сложилась. Попробуйте другой размер.');
          }),
      ],
      ['Отмена', () => {}],
    ],
  );
}

/** Own maps, and ours: they can be looked into. */
export async function askOpen(editor: Editor): Promise<void> {
  const store = mapStore();
  // A store that cannot be read counts as empty, so the maps of the second list can still be
  // opened.
  const own = await store.all().catch(() => []);
  store.close();
  await loadFiles();
  // The body is filled before dialog returns, when close has no value yet. That works because only
  // the click handlers read it, and they run later.
  const close = editor.dialog('Открыть карту', (body) => {
    const open = (label: string, act: () => void) =>
      button(label, () => {
        close();
        editor.confirmLoss('Открыть', act);
      });
    body.append(heading('Ваши'));
    if (own.length === 0) body.append(note('Своих карт пока нет.'));
    // The entry's id goes along, so saving writes over the same entry.
    for (const entry of own)
      body.append(open(`${entry.name}, ${entry.w}`, () => editor.setDoc(MapFile.read(entry.text), entry.id)));
    body.append(heading('Наши'));
    for (const record of LIST) {
      const doc = docOf(record);
      // A copy is opened, or editing would change the document in the list for whoever reads it
      // next. No id is given, so the first save makes a new entry.
      if (doc) body.append(open(`${record.name}, ${record.w}`, () => editor.setDoc(structuredClone(doc))));
    }
  });
}

/** Name, words and seats. */
export function askMap(editor: Editor): void {
  // The document is caught once, so the handlers below must change this object in place and not
  // put another in the editor.
  const { doc } = editor;
  editor.dialog(
    'Карта',
    (body) => {
      body.append(
        row(
          'Название',
          field(doc.name, (name) => editor.edit(() => (doc.name = name || 'Новая карта'))),
        ),
        row(
          'О чём она',
          text(doc.about, 3, (about) => editor.edit(() => (doc.about = about))),
        ),
        heading('Места за столом'),
      );
      doc.players.forEach((seat, at) => {
        body.append(
          row(
            PLAYER_NAMES[at] ?? '',
            select(
              [
                ['both', 'Кто угодно'],
                ['ai', 'Только компьютер'],
              ],
              seat.who,
              (who) => editor.edit(() => (seat.who = who as 'ai')),
            ),
            number(seat.team + 1, 1, 8, (team) => editor.edit(() => (seat.team = team - 1))),
          ),
        );
      });
      body.append(
        button('Добавить место', () => {
          if (doc.players.length < 8)
            editor.edit(() => doc.players.push({ who: 'both', factions: [], team: doc.players.length, town: null }));
          reopen();
        }),
        button('Убрать последнее', () => {
          if (doc.players.length > 1)
            editor.edit(() => {
              // The seat goes first, so that the new length is the limit. From three seats to two,
              // objects of owner 2 become ownerless with -1, while heroes of owner 2 are taken off
              // the map.
              doc.players.pop();
              for (const object of doc.map.objs) if (object.owner >= doc.players.length) object.owner = -1;
              doc.heroes = doc.heroes.filter(({ owner }) => owner < doc.players.length);
            });
          reopen();
        }),
      );
    },
    [['Готово', () => editor.refresh()]],
  );
  // Rows are built only once, so a changed number of seats needs a new box. The topmost closer
  // belongs to this one, as its own button was pressed.
  const reopen = () => {
    editor.dialogs.at(-1)?.();
    askMap(editor);
  };
}

const goalKinds: Readonly<Record<GoalKind, string>> = {
  defeat: 'Победить всех',
  all: 'Потерять всё',
  town: 'Взять город с меткой',
  keep: 'Потерять город с меткой',
  hero: 'Герой с меткой побеждён',
  artifact: 'Получить вещь',
  heart: 'Принести Сердце в город',
  goods: 'Собрать',
  days: 'Прошёл день',
};

export function askGoals(editor: Editor): void {
  const { goals } = editor.doc;
  // The controls of a row depend on its goal's kind, so after each change the box is built anew.
  // This also keeps the positions caught by the remove buttons right after a goal has gone.
  const redraw = (act: () => void) => {
    editor.edit(act);
    editor.dialogs.at(-1)?.();
    askGoals(editor);
  };
  editor.dialog('Условия победы и поражения', (body) => {
    for (const [side, title] of [
      ['win', 'Победа'],
      ['lose', 'Поражение'],
    ] as const) {
      body.append(heading(title));
      for (const [at, goal] of goals[side].entries())
        body.append(goalRow(goal, redraw, () => void goals[side].splice(at, 1)));
      body.append(
        button('Добавить', () => redraw(() => void goals[side].push({ kind: side === 'win' ? 'defeat' : 'all' }))),
      );
    }
  });
}
function goalRow(goal: Goal, redraw: (act: () => void) => void, remove: () => void): HTMLElement {
  const line = make('div', 'row');
  // The goal object itself is changed, and fields not named are left as they were, also when the
  // kind is another.
  const set = (fields: Partial<Goal>) => redraw(() => Object.assign(goal, fields));
  line.append(select(Object.entries(goalKinds), goal.kind, (kind) => set({ kind: kind as GoalKind })));
  if (['town', 'keep', 'hero'].includes(goal.kind)) line.append(field(goal.tag ?? '', (tag) => set({ tag })));
  if (goal.kind === 'artifact')
    line.append(
      select(
        Object.values(ARTIFACTS).map(({ id, name }) => [id, name]),
        goal.art ?? '',
        (art) => set({ art }),
      ),
    );
  if (goal.kind === 'goods')
    line.append(
      select(
        RESOURCES.map(({ id, name }) => [id, name]),
        goal.res ?? 'gold',
        (res) => set({ res: res as ResourceId }),
      ),
      number(goal.amount ?? 100, 1, 999999, (amount) => set({ amount })),
    );
  if (goal.kind === 'days') line.append(number(goal.day ?? 28, 1, 999, (day) => set({ day })));
  line.append(button('✕', () => redraw(remove), { title: 'Убрать' }));
  return line;
}

export function askScenes(editor: Editor): void {
  const { doc } = editor;
  editor.dialog(
    'Сцены',
    (body) => {
      // The whole text is replaced on a change; nothing is parsed here.
      const area = text(doc.scenes, 18, (scenes) => editor.edit(() => (doc.scenes = scenes)));
      body.append(note('Весь текст сцен карты. Метка начинается с @, строка события: event day 1 -> метка.'), area);
    },
    [['Готово', () => editor.refresh()]],
  );
}

const eventHelp = [
  'day 3: в третий день',
  'visit МЕТКА: герой пришёл туда',
  'defeat МЕТКА: стража или герой побеждены',
  'capture МЕТКА: город взят',
  'cell 10 12 0: шаг на клетку',
  'res gold 5000, built guild1, heroes 3, flag ИМЯ',
];
/** One event, as the line that it is. */
export function askEvent(editor: Editor, event: MapEvent | null, wish: Partial<MapEvent> = {}): void {
  const { doc } = editor;
  // With four events the proposed scene is scene5. Whatever the caller wishes for goes over these
  // defaults.
  const fresh: MapEvent = {
    on: 'day',
    day: 1,
    who: 'human',
    repeat: false,
    go: `scene${doc.events.length + 1}`,
    ...wish,
  };
  // The handler does nothing on purpose: the line is read and parsed only when the first button is
  // pressed.
  const line = field(eventText(event ?? fresh), () => {});
  const known = /^@\s*(\S+)/gm;
  editor.dialog(
    event ? 'Событие' : 'Новое событие',
    (body) => {
      body.append(note('Когда оно случается, и к какой сцене ведёт:'), line, ...eventHelp.map(note));
    },
    [
      [
        'Готово',
        () => {
          const made = parseEvent(line.value);
          // The box is already closed by now, so the message shows in the status line and the
          // document stays untouched.
          if (!made) {
            editor.say('Такого события не понять. Образец: event day 1 -> start');
            return;
          }
          editor.edit(() => {
            // An existing event is changed in place and keeps its position in the list; the delete
            // button, too, finds it by identity.
            if (event) Object.assign(event, made);
            else doc.events.push(made);
            const labels = [...doc.scenes.matchAll(known)].map(([, label]) => label);
            // An event must lead somewhere: if no line starting with @ carries the label, a small
            // scene is added at the end. The trim removes the blank lines in front when there were
            // no scenes before.
            if (!labels.includes(made.go))
              doc.scenes = `${doc.scenes}\n\n@${made.go}\n# Новая сцена\nЗдесь что-то происходит.`.trim();
          });
        },
      ],
      ...(event
        ? [['Удалить', () => editor.edit(() => (doc.events = doc.events.filter((one) => one !== event)))] as const]
        : []),
      ['Отмена', () => {}],
    ],
  );
}
