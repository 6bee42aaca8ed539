/*
 * Turns the static data tables and the state of the current game into list screens for looking
 * things up on the journey. Each opener hands ListScreen callbacks for rows and details, and some
 * add deeds; the id a row carries is what the other callbacks look up again. Details are painted
 * straight onto the shared pen, so the pixelated map and the turning record put its settings back
 * afterwards. Deeds that change something go through the game or the journey and do not write to
 * the state here. Every opener needs ui.game to be set.
 */
import { type FamilyId, families, places } from '../../../kit/lumeway/places.ts';
import { DOCS } from '../../data/docs.ts';
import { ELEMENTS, TAGS } from '../../data/elements.ts';
import { ENEMIES } from '../../data/enemies.ts';
import { CHATS, GUIDE, SONGS } from '../../data/extras.ts';
import { speakerName } from '../../data/folk.ts';
import { FUSIONS } from '../../data/fusions.ts';
import { ITEMS } from '../../data/items.ts';
import { QUESTS } from '../../data/quests.ts';
import { reactionOf } from '../../rules/contact.ts';
import { describe } from '../../rules/describe.ts';
import { MAPS } from '../../rules/maps.ts';
import { allHold } from '../../rules/talk.ts';
import { type ElementId, tags } from '../../rules/types.ts';
import type { UI } from '../../ui.ts';
import { elementIcon } from '../battle-view.ts';
import { ListScreen } from '../list-screen.ts';
import { bustPicture, foePicture, groundOf, headPicture } from '../pictures.ts';
import { colours } from '../ui-kit.ts';
import { drawItem, itemRow } from './crafts.ts';

const title = (ui: UI, text: string, x: number, y: number, most = 350) =>
  ui.blocks.text(text, x, y, { bold: true, serif: true, size: 17, colour: colours.gold, most });

export function openAtlas(ui: UI): void {
  const { state } = ui.game!;
  const journey = ui.journey!;
  // Visited maps sit in state.met with a "map:" prefix, beside entries of other kinds. The list is
  // taken once, when the atlas opens.
  const known = Object.values(MAPS).filter(({ id }) => state.met.includes(`map:${id}`));
  ui.show(
    new ListScreen(ui, {
      title: 'Атлас пути',
      rows: () =>
        known.map(({ id, name }) => ({
          id,
          name,
          note: id === state.map ? 'вы здесь' : journey.anchors.includes(id) ? 'есть чай' : '',
        })),
      detail: ({ id }, { x, y, width }) => {
        const { pen } = ui.blocks;
        const ground = groundOf(id);
        // The smaller ratio makes the whole map fit both the width and a height of 170, which
        // leaves room for the title at y + 196. An 800 by 400 map in a width of 300 gets
        // min(0.375, 0.425) = 0.375.
        const scale = Math.min(width / ground.width, 170 / ground.height);
        // Scaling without smoothing keeps the pixels sharp. It is switched back on right after,
        // because other pictures use the same pen.
        pen.imageSmoothingEnabled = false;
        pen.drawImage(ground, x, y, ground.width * scale, ground.height * scale);
        pen.imageSmoothingEnabled = true;
        if (id === state.map) {
          pen.fillStyle = '#ff5070';
          // The position is kept in tiles of 16 pixels, so tile 10 at scale 0.5 lands 80 pixels
          // in. The marker itself stays 6 pixels wide at any scale.
          pen.fillRect(x + state.x * 16 * scale, y + state.y * 16 * scale, 6, 6);
        }
        title(ui, MAPS[id]!.name, x, y + 196);
        ui.blocks.wrap(places[MAPS[id]!.place as keyof typeof places]?.about ?? '', x, y + 218, width);
      },
      deeds: ({ id }) => [
        {
          name: 'Поехать',
          isDisabled: id === state.map || !journey.anchors.includes(id),
          label: 'К самовару, у которого вы уже пили чай.',
          // The screens are closed before the journey moves, so the atlas is not left standing
          // over the new map.
          act: () => {
            ui.closeScreens();
            journey.travel(id);
          },
        },
      ],
    }),
  );
}

export function openFoes(ui: UI): void {
  const { flags } = ui.game!.state;
  const ids = Object.keys(families) as FamilyId[];
  ui.show(
    new ListScreen(ui, {
      title: 'Кто встречается в пути',
      tabs: ['Все', 'Большие'],
      // The second tab keeps bosses only. The first entry of g picks the family, here for the note
      // and in the detail for the description and the talk flags.
      rows: (tab) =>
        Object.entries(ENEMIES)
          .filter(([, { boss }]) => tab === 0 || boss)
          .map(([id, { name, g }]) => ({ id, name, note: families[g[0]!].name })),
      detail: ({ id }, { x, y, width }) => {
        const { blocks } = ui;
        const enemy = ENEMIES[id]!;
        const { canvas } = foePicture(id, 'stand');
        // Only shrinks: a canvas 380 tall is drawn at 0.5, one 95 tall stays at its own size.
        const scale = Math.min(1, 190 / canvas.height);
        blocks.pen.drawImage(canvas, x - 20, y - 10, canvas.width * scale, canvas.height * scale);
        const left = x + 176;
        title(ui, enemy.name, left, y + 16, width - 176);
        blocks.text('Боится:', left, y + 42, { colour: colours.dim });
        enemy.weak.forEach(
          (elem, index) => void blocks.pen.drawImage(elementIcon(elem, 20), left + 56 + index * 24, y + 28),
        );
        if (enemy.resist.length)
          blocks.text(
            `Терпит: ${enemy.resist.map((elem: ElementId) => ELEMENTS[elem].name.toLowerCase()).join(', ')}`,
            left,
            y + 64,
            { size: 11, most: width - 176 },
          );
        // What has been said is flagged per family, not per foe, so a tag tried on one foe also
        // shows for others with the same first family. The reaction printed for it is still looked
        // up for this foe.
        const heard = tags.filter((tag) => flags[`said_${enemy.g[0]}_${tag}`]);
        const words = { happy: 'рад', eager: 'хочет ещё', angry: 'обижается' };
        // A foe with a mind gets the fixed hint even when tags have been heard. For the rest, a
        // reaction without a word in the table is shown as silence.
        const talk = enemy.mind
          ? 'С ним надо говорить долго. Слушайте, о чём он просит.'
          : heard.length
            ? heard.map((tag) => `${TAGS[tag]}: ${words[reactionOf(id, tag)!] ?? 'молчит'}`).join('\n')
            : 'Как он относится к разговорам, пока неизвестно.';
        blocks.wrap(talk, left, y + 86, width - 176, { size: 11, colour: '#d0c8f0' });
        blocks.wrap(`${enemy.about}\n\n${families[enemy.g[0]!].about}`, x, y + 206, width);
      },
      empty: `Семейств: ${ids.length}`,
    }),
  );
}

export function openFusions(ui: UI): void {
  const game = ui.game!;
  ui.show(
    new ListScreen(ui, {
      title: 'Слияния: что бывает вдвоём',
      rows: () =>
        Object.entries(FUSIONS)
          .sort(([, a], [, b]) => Number(b.pair.every(game.has)) - Number(a.pair.every(game.has)))
          .map(([id, { name, pair }]) => ({ id, name, isDim: !pair.every(game.has), icon: headPicture(pair[0], 26) })),
      detail: ({ id }, { x, y, width }) => {
        const { name, pair, text, to, fx } = FUSIONS[id]!;
        // Portraits are 150 wide and placed 170 apart, so the offset of 75 centres each name under
        // its own picture.
        pair.forEach((who, index) => {
          ui.blocks.pen.drawImage(bustPicture(who, 150), x + index * 170, y);
          ui.blocks.text(speakerName(who, game.has), x + 75 + index * 170, y + 168, { align: 'center', most: 160 });
        });
        title(ui, name, x, y + 198);
        // The numbers in the description come from the kit of the first person of the pair.
        ui.blocks.wrap(`${text}\n${describe({ to, fx }, game.kitOf(pair[0]))}`, x, y + 220, width);
      },
    }),
  );
}

/** Things that belong to a story: nobody eats, melts or sells them. */
const keepsakes = Object.keys(ITEMS).filter((id) => ITEMS[id]!.kind === 'key');

/** What one has been asked, what is done, and what one carries for it. */
export function openContracts(ui: UI): void {
  const { quests, flags } = ui.game!.state;
  ui.show(
    new ListScreen(ui, {
      title: 'Журнал',
      tabs: ['Дела', 'Сделано', 'С собой'],
      rows: (tab) => {
        if (tab === 2) return keepsakes.filter((id) => ui.game!.itemCount(id) > 0).map((id) => itemRow(ui, id));
        // A quest's value is the index of its current step, or -1 once done. One that was never
        // taken has no entry and is read as -2, which keeps it out of both tabs.
        return Object.entries(QUESTS)
          .filter(([id]) => (tab === 0 ? (quests[id] ?? -2) >= 0 : quests[id] === -1))
          .map(([id, { name, isMain }]) => ({
            id,
            name,
            note: flags[`pin_${id}`] ? '▼' : isMain ? 'главное' : '',
            colour: isMain ? colours.gold : undefined,
          }));
      },
      empty: 'Пока ничего. Поговорите с кем-нибудь: они все начинают с середины.',
      detail: ({ id }, area, tab) => {
        if (tab === 2) {
          drawItem(ui, id, area);
          return;
        }
        const { x, y, width } = area;
        const { name, about, steps } = QUESTS[id]!;
        title(ui, name, x, y + 16);
        // wrap returns where the text ended, and each following block starts from there, so texts
        // of any length stack without overlapping.
        let at = ui.blocks.wrap(about, x, y + 42, width) + 12;
        const step = quests[id]!;
        steps.forEach(({ text }, index) => {
          // Later steps of an open quest stay hidden so as not to give the story away. At step 1,
          // step 0 shows a tick, step 1 a bright bullet, and step 2 nothing. A finished quest
          // shows all its steps ticked and dim.
          if (tab === 0 && index > step) return;
          at =
            ui.blocks.wrap(`${tab === 1 || index < step ? '✓' : '•'} ${text}`, x, at, width, {
              colour: tab === 0 && index === step ? colours.text : colours.dim,
            }) + 4;
        });
      },
      // Only open quests can be followed. The ids on the last tab belong to items, so they must
      // not reach the pin flags.
      deeds: ({ id }, tab) =>
        tab > 0
          ? []
          : [
              {
                name: flags[`pin_${id}`] ? 'Не следить' : 'Следить',
                act: () => ui.journey!.log.pin(id),
              },
            ],
    }),
  );
}

export function openGuide(ui: UI): void {
  const { docs } = ui.game!.state;
  ui.show(
    new ListScreen(ui, {
      title: 'Карманный путеводитель',
      tabs: ['Как ехать', `Бумаги: ${docs.length} из ${Object.keys(DOCS).length}`],
      // Guide entries have no id of their own, so their index travels as a string and is turned
      // back into a number in the detail. Papers use their own id, which is why both callbacks
      // must branch on the tab in the same way.
      rows: (tab) =>
        tab === 0
          ? GUIDE.map(([name], index) => ({ id: String(index), name }))
          : docs.map((id) => ({ id, name: DOCS[id]!.title })),
      empty: 'Бумаги лежат повсюду. Читайте чужое, здесь так принято.',
      detail: ({ id }, { x, y, width }, tab) => {
        const [name, text] = tab === 0 ? GUIDE[Number(id)]! : [DOCS[id]!.title, DOCS[id]!.text];
        // The body starts below the returned height, so a title that wraps to two lines pushes it
        // down.
        const below = ui.blocks.wrap(name, x, y + 16, width, {
          bold: true,
          serif: true,
          size: 17,
          colour: colours.gold,
        });
        ui.blocks.wrap(text, x, below + 12, width, { size: 13 });
      },
    }),
  );
}

export function openChats(ui: UI): void {
  const game = ui.game!;
  // Filtered once at opening, so the rows and the detail search the same list. A chat whose
  // condition comes true later appears at the next opening.
  const open = CHATS.filter(({ when }) => allHold(game, [when]));
  ui.show(
    new ListScreen(ui, {
      title: 'Переписка',
      rows: () =>
        open.map(({ who, lines }) => ({
          id: who,
          name: speakerName(who, game.has),
          icon: headPicture(who, 26),
          note: lines.length > 2 ? '' : 'новое',
        })),
      empty: 'Никто не пишет. Помогите кому-нибудь, и начнут.',
      detail: ({ id }, { x, y, width }) => {
        let at = y;
        for (const [from, text] of open.find(({ who }) => who === id)!.lines) {
          // The bubble is as wide as its text plus 22, up to 250, while the text wraps at 20 less.
          // A text of 100 gets a bubble of 122 and a line of 102, and those 2 spare pixels keep it
          // on one line.
          const wide = Math.min(250, ui.blocks.measure(text, { size: 13 }) + 22);
          // The height has to be known before the text is drawn, because the bubble is painted
          // first and the text goes on top.
          const high = ui.blocks.wrapHeight(text, wide - 20, { size: 13 }) + 14;
          // The player's own lines sit against the right edge, everyone else's against the left.
          const left = from === 'me' ? x + width - wide : x;
          ui.blocks.pen.fillStyle = from === 'me' ? '#5c4cb0' : '#2c2460';
          ui.blocks.pen.beginPath();
          ui.blocks.pen.roundRect(left, at, wide, high, 8);
          ui.blocks.pen.fill();
          ui.blocks.wrap(text, left + 10, at + 19, wide - 20, { size: 13 });
          at += high + 8;
        }
      },
    }),
  );
}

export function openInfo(ui: UI): void {
  const { game } = ui;
  const { state } = game!;
  const hours = Math.floor(state.seconds / 3600);
  // The remainder after whole hours gives the minutes: 7500 seconds are 2 hours and 5 minutes.
  const minutes = Math.floor((state.seconds % 3600) / 60);
  // Values are taken once, when the screen opens. The count of acquaintances skips entries of
  // state.met with a colon, since those stand for other things, such as visited maps.
  const rows: readonly (readonly [string, string | number])[] = [
    ['Уровень пути', game!.trailLevel()],
    ['В дороге', `${hours} ч ${minutes} мин`],
    ['Кредиты', state.credits],
    ['Звёздный нефрит', state.jade],
    ['Пропуска', game!.itemCount('pass')],
    ['Попутчики', `${Object.keys(state.roster).length} из 42`],
    ['Знакомые', state.met.filter((one) => !one.includes(':')).length],
    ['Бумаги', state.docs.length],
    ['Выиграно и проиграно', `${state.flags.fights ?? 0} / ${state.flags.losses ?? 0}`],
    ['Пройдено залов', Object.keys(state.halls).length],
    ['Побед на «Рубеже»', state.board.wins],
  ];
  ui.show(
    new ListScreen(ui, {
      title: 'Билет пассажира',
      rows: () => rows.map(([name, value]) => ({ id: name, name, note: String(value) })),
      detail: (_row, { x, y, width }) => {
        ui.blocks.pen.drawImage(bustPicture('trail', 180), x + 84, y);
        title(ui, state.name, x, y + 214);
        // Several ending flags may be set together; the first match in this order decides the
        // line, and with none set the blank ticket is described.
        ui.blocks.wrap(
          state.flags.end_out
            ? 'Вышел. Но билет, как видите, опять при нём.'
            : state.flags.end_on
              ? 'Едет дальше. Со всеми.'
              : state.flags.end_gift
                ? 'Отдал место и ничего не потерял.'
                : 'Место четырнадцать. Дата не указана. Станция назначения тоже.',
          x,
          y + 236,
          width,
        );
      },
      deeds: () => [
        {
          name: 'Назваться иначе',
          act: () => ui.panels.ask('Как вас записать?', state.name, (name) => game!.rename(name)),
        },
      ],
    }),
  );
}

export function openDiscs(ui: UI): void {
  const { state } = ui.game!;
  ui.show(
    new ListScreen(ui, {
      title: 'Патефон',
      rows: () => Object.entries(SONGS).map(([id, name]) => ({ id, name, note: state.song === id ? '♪' : '' })),
      detail: ({ id }, { x, y, width }) => {
        const { pen } = ui.blocks;
        // Moving the origin to the middle of the record lets it turn about its own centre. Without
        // the matching restore, the title and all later drawing would be shifted and tilted.
        pen.save();
        pen.translate(x + width / 2, y + 120);
        // The angle is in radians, so a full turn takes 2π × 900 ms, about 5.7 seconds.
        pen.rotate(performance.now() / 900);
        // Circles go from largest to smallest because each one paints over the last. Label colours
        // repeat after four songs, so the fifth has the colour of the first.
        for (const [r, colour] of [
          [104, '#14101e'],
          [84, '#241c34'],
          [64, '#14101e'],
          [36, ['#d84a6a', '#4a8ad8', '#e0a840', '#58a868'][Object.keys(SONGS).indexOf(id) % 4]!],
          [5, '#f8f0e0'],
        ] as const) {
          pen.fillStyle = colour;
          pen.beginPath();
          pen.arc(0, 0, r, 0, 2 * Math.PI);
          pen.fill();
        }
        pen.fillStyle = '#f8f0e0';
        // This bar lies off the centre, and it is what makes the turning visible, since plain
        // circles look the same at any angle.
        pen.fillRect(-24, -16, 48, 3);
        pen.restore();
        title(ui, SONGS[id]!, x, y + 256);
      },
      deeds: ({ id }) => [
        {
          name: 'Поставить',
          act: () => {
            ui.game!.playSong(id);
            // An empty id stands for no chosen song, and the current map's own music plays
            // instead.
            ui.sound.music(id || ui.journey!.map.music);
          },
        },
      ],
    }),
  );
}
