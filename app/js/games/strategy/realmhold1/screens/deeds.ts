/*
 * Carries out what the 'blue' player asks for outside a fight: passing to the next hero, digging,
 * looking at the treasure map and opening the game menu. The rules are asked through ui.world, and
 * the answer comes back as a status line, a sound or a modal window. The treasure map gets the
 * order in which its pieces open from pieceTurn. The menu is also opened from the battle screen.
 */
import { speck } from '#lib/noise.ts';
import type { GameUI } from '../game-ui.ts';
import { puzzleShare } from '../rules/places.ts';
import { inBounds, tileIndex } from '../rules/rules.ts';
import { ARTIFACTS, giftsOf } from '../tables/artifacts.ts';
import { BOX_LINE } from '../tables/constants.ts';
import { drawGround, drawGrowth, TILE } from '../view/ground.ts';
import { fillRect, strokeBevel } from '../view/sprites.ts';
import { write } from './desk.ts';
import { tellVisit } from './telling.ts';
import { wrapText } from './wrap.ts';

export function nextHero(ui: GameUI): void {
  const heroes = ui.world!.getPlayerHeroes('blue');
  const at = heroes.findIndex(({ id }) => id === ui.world!.selectedHeroId);
  // The list is turned so that the search starts after the selected hero and ends with him: with B
  // selected out of A, B, C it is C, A, B. If nobody is selected, findIndex gives -1 and the list
  // keeps its order.
  const order = [...heroes.slice(at + 1), ...heroes.slice(0, at + 1)];
  // The first hero with at least 100 move left is taken. If all are tired, it is simply the next
  // in turn.
  const next = order.find(({ move }) => move >= 100) ?? order[0];
  if (next) ui.selectHero(next);
}

const digRefusals: Readonly<Record<string, string>> = {
  at_sea: 'Море копать — воду таскать!',
  too_tired: 'Копают с утра, пока ещё спина добра: нужен полный запас шагов.',
  bag_full: 'Сумка полна: найденное некуда положить.',
};

export function digHere(ui: GameUI): void {
  const hero = ui.selectedHero;
  if (!hero || ui.isThinking) return;
  const { ok, reason, found, artifactId } = ui.world!.digAtCurrentTile(hero);
  // A refusal leaves before noteChange. A reason without a line of its own gives an empty status.
  if (!ok) {
    ui.status.tell(digRefusals[reason!] ?? '');
    ui.audio.card.play('refuse');
    return;
  }
  // An empty hole is a change as well, so this comes before asking whether anything was found.
  ui.noteChange();
  ui.audio.card.play(found ? 'found' : 'dig');
  if (found)
    tellVisit(ui, hero, {
      event: 'artifact',
      artifactId,
      title: 'Клад!',
      lines: ['Звякнула лопата — и стали богаты!', `«${ARTIFACTS[artifactId!]!.name}»: ${giftsOf(artifactId!)}.`],
    });
  else ui.status.tell('Яма на славу, да клад не тут. Соседи глядят и смеху ждут.');
  ui.checkWorldEndState();
}

/** The ground around the treasure, as far as obelisks have told of it. */
export function treasureMap(ui: GameUI): void {
  const { map } = ui.world!;
  const prize = map.ultimateArtifact;
  const pieces = 36;
  // The share is turned into whole pieces: one third gives 12 of 36.
  const shown = Math.round(pieces * puzzleShare(ui.world!, 'blue'));
  const [w, h] = [360, 400];
  ui.openModal({
    w,
    h,
    title: 'Карта клада',
    lines: [
      prize?.dug
        ? 'Клад уже выкопан.'
        : shown === 0
          ? 'Рамка красива, да нету дива: ищите обелиски.'
          : `Собрано кусков: ${shown} из ${pieces}.`,
    ],
    customDraw: (pen, x, y) => {
      // Without a prize on the map there is no middle to draw around, and the window keeps just
      // its text.
      if (!prize) return;
      const [left, top, tiles] = [x + 68, y + 78, 7];
      pen.save();
      // Clipping keeps pictures that reach past their tile inside the 224 square; the restore at
      // the end lifts it again.
      pen.beginPath();
      pen.rect(left, top, 224, 224);
      pen.clip();
      for (let row = 0; row < tiles; row++) {
        for (let column = 0; column < tiles; column++) {
          // The prize sits in column 3 and row 3 of seven, the exact middle. Tiles beyond the edge
          // of the map are left out.
          const [toX, toY] = [prize.x - 3 + column, prize.y - 3 + row];
          if (!inBounds(map, toX, toY)) continue;
          drawGround(pen, map, toX, toY, left + column * TILE, top + row * TILE);
          if (map.blocked[tileIndex(map, toX, toY)])
            drawGrowth(pen, map, toX, toY, left + column * TILE, top + row * TILE);
        }
      }
      // The cross is drawn before the covers, so it stays hidden until the middle pieces are
      // opened.
      write(ui, '×', left + 112, top + 122, '#c02010', { bold: true, size: 30, align: 'center' });
      // In an order without any order; the middle comes last.
      const order = Array.from({ length: pieces }, (_, at) => at).toSorted((a, b) => pieceTurn(a) - pieceTurn(b));
      // The first pieces in the order are the open ones; the rest get a cover. With 12 shown, 24
      // covers remain. Piece 14 lies in column 2, row 2.
      for (const at of order.slice(shown)) {
        const [column, row] = [at % 6, Math.floor(at / 6)];
        fillRect(pen, left + column * 37.4, top + row * 37.4, 37, 37, '#5a4630');
        strokeBevel(pen, left + column * 37.4, top + row * 37.4, 37, 37, '#8c7450', '#30241a');
      }
      pen.restore();
    },
    buttons: [
      { x: w / 2 - 60, y: h - 42, w: 120, h: 28, label: 'Закрыть', primary: true, onClick: () => ui.closeModal() },
    ],
  });
}

/**
 * Pieces 14, 15, 20 and 21 lie 0.71 from the centre and get 2 added; the next nearest are 1.58
 * away and get nothing.
 */
const pieceTurn = (at: number) => speck(at, 3) + (Math.hypot((at % 6) - 2.5, Math.floor(at / 6) - 2.5) < 1 ? 2 : 0);

export function gameMenu(ui: GameUI): void {
  // The menu closes before the deed runs, because a deed may open a window of its own, as the news
  // does.
  const close = (act: () => void) => () => {
    ui.closeModal();
    act();
  };
  const choices: readonly (readonly [string, () => void])[] = [
    ['Вернуться к войне', () => {}],
    ['Сохранить (F5)', () => ui.saveByKey()],
    ['Загрузить (F9)', () => ui.load()],
    [
      'Цель и новости',
      () =>
        ui.showInfoModal(ui.world!.map.name, [
          ...wrapText(ui.world!.aim.text, BOX_LINE),
          ...ui.world!.log.slice(-12).map((line) => line.slice(0, 60)),
        ]),
    ],
    ['В главное меню', () => ui.goToMenu()],
  ];
  // Places are reckoned before sorting, so moving the primary button to the end of the list does
  // not move it on the screen.
  ui.openModal({
    w: 300,
    h: 60 + choices.length * 36 + 10,
    title: 'Меню',
    lines: [],
    customDraw: null,
    keys: { F5: close(() => ui.saveByKey()), F9: close(() => ui.loadByKey()) },
    buttons: choices
      .map(([label, act], index) => ({
        x: 40,
        y: 50 + index * 36,
        w: 220,
        h: 28,
        label,
        primary: index === 0,
        onClick: close(act),
      }))
      .toSorted((one, other) => Number(one.primary) - Number(other.primary)),
  });
}
