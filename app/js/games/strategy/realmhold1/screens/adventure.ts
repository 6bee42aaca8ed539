import { createSurface } from '#lib/canvas.ts';
import { channelsOf } from '#lib/colour.ts';
import { speck } from '#lib/noise.ts';
import type { GameScreen, GameUI } from '../game-ui.ts';
import { terrainAt } from '../rules/path.ts';
import { isSpent, puzzleShare } from '../rules/places.ts';
import { armyTotalPower, heroPower, inBounds, isEmpty, tileIndex, unitPower } from '../rules/rules.ts';
import type { MapObject, ObjectType } from '../rules/types.ts';
import type { World } from '../rules/world.ts';
import { RESOURCES, TERRAINS, VIEW_TILES } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { UNITS } from '../tables/units.ts';
import { drawCreature } from '../view/creatures.ts';
import { drawGround, drawGrowth, edgeSides, mapColour, TILE, unseenEdge, unseenTile } from '../view/ground.ts';
import {
  colourOf,
  drawBoat,
  drawFlag,
  drawHeroOnMap,
  drawMineOnMap,
  drawTownOnMap,
  fillRect,
  objectPicture,
  strokeBevel,
} from '../view/sprites.ts';
import { heroBox } from './boxes.ts';
import { button, drawSmall, ink, panel, resourceBar, write } from './desk.ts';

const view = { x: 4, y: 4, side: VIEW_TILES * TILE };
const fogOf = (world: World) => world.getPlayer('blue')!.fog!;

// ── The ground lies on a picture of its own, made anew only when the view moves or more is seen ──

interface Layer {
  key: number;
  canvas: HTMLCanvasElement;
  context: CanvasRenderingContext2D;
}
const layers = new WeakMap<GameUI, { ground: Layer; small: Layer }>();

function layersOf(ui: GameUI) {
  let own = layers.get(ui);
  if (!own) {
    const make = (width: number, height: number): Layer => ({ key: -1, ...createSurface(width, height) });
    own = { ground: make(view.side, view.side), small: make(1, 1) };
    layers.set(ui, own);
  }
  return own;
}

function drawGroundLayer(ui: GameUI, world: World): void {
  const { map } = world;
  const { ground } = layersOf(ui);
  const fog = fogOf(world);
  let key = (ui.camX * 97 + ui.camY) * 31 + map.w + speck(world.map.id.length, map.parDays ?? 0) * 1e6;
  for (let row = 0; row < VIEW_TILES; row++)
    for (let column = 0; column < VIEW_TILES; column++)
      if (fog[tileIndex(map, ui.camX + column, ui.camY + row)]) key += (row * VIEW_TILES + column + 1) * 7919;
  if (ground.key !== key) {
    ground.key = key;
    paintGround(ground.context, ui, world, fog);
  }
  ui.ctx!.drawImage(ground.canvas, view.x, view.y);
}

function paintGround(pen: CanvasRenderingContext2D, ui: GameUI, world: World, fog: Uint8Array): void {
  const { map } = world;
  const underTowns = new Set(
    world.towns.flatMap(({ x, y }) =>
      [-1, 0, 1].flatMap((dx) => [tileIndex(map, x + dx, y - 1), tileIndex(map, x + dx, y)]),
    ),
  );
  for (let pass = 0; pass < 2; pass++) {
    for (let row = 0; row < VIEW_TILES; row++) {
      for (let column = 0; column < VIEW_TILES; column++) {
        const [x, y] = [ui.camX + column, ui.camY + row];
        const cell = tileIndex(map, x, y);
        const [left, top] = [column * TILE, row * TILE];
        if (pass === 0) {
          if (fog[cell]) drawGround(pen, map, x, y, left, top);
          else pen.drawImage(unseenTile(Math.floor(speck(x, y) * 4)), left, top);
        } else if (fog[cell]) {
          if (map.blocked[cell] && !underTowns.has(cell)) drawGrowth(pen, map, x, y, left, top);
          edgeSides.forEach(([dx, dy], side) => {
            if (inBounds(map, x + dx, y + dy) && !fog[tileIndex(map, x + dx, y + dy)])
              pen.drawImage(unseenEdge(side), left, top);
          });
        }
      }
    }
  }
}

// ── What stands on it ──

interface Thing {
  y: number;
  draw(): void;
}

function thingsInView(ui: GameUI, world: World): Thing[] {
  const pen = ui.ctx!;
  const fog = fogOf(world);
  const things: Thing[] = [];
  const add = (place: { x: number; y: number }, draw: (x: number, y: number) => void, room = 0) => {
    const [column, row] = [place.x - ui.camX, place.y - ui.camY];
    if (column < -room || row < 0 || column >= VIEW_TILES + room || row >= VIEW_TILES + room * 2) return;
    if (!fog[tileIndex(world.map, place.x, place.y)]) return;
    things.push({ y: place.y, draw: () => draw(view.x + column * TILE, view.y + row * TILE) });
  };
  for (const boat of world.map.boats) if (!boat.occupied) add(boat, (x, y) => drawBoat(pen, x, y));
  for (const mine of world.mines) add(mine, (x, y) => drawMineOnMap(pen, mine, x, y));
  for (const object of world.map.objects) {
    if (object.removed) continue;
    add(object, (x, y) => {
      if (object.type !== 'monster') {
        pen.drawImage(objectPicture(object), x - 1, y - 1);
        if (object.owner) drawFlag(pen, object.owner, x + 2, y + 2);
      } else
        drawCreature(
          pen,
          object.unit!,
          x + 16,
          y + 31 + Math.round(Math.sin(ui.tick / 22 + object.x)),
          1,
          object.x % 2 === 0,
        );
    });
  }
  for (const town of world.towns) add(town, (x, y) => drawTownOnMap(pen, town, x, y), 2);
  for (const hero of world.heroes)
    add({ x: hero.x, y: hero.y + 0 }, (x, y) => drawHeroOnMap(pen, hero, x, y, hero.id === world.selectedHeroId));
  return things.sort((one, other) => one.y - other.y);
}

function drawWaves(ui: GameUI, world: World): void {
  const pen = ui.ctx!;
  const fog = fogOf(world);
  pen.fillStyle = '#6ca0d0';
  for (let row = 0; row < VIEW_TILES; row++) {
    for (let column = 0; column < VIEW_TILES; column++) {
      const [x, y] = [ui.camX + column, ui.camY + row];
      const cell = tileIndex(world.map, x, y);
      if (world.map.tiles[cell] !== 'water' || !fog[cell] || speck(x, y, 5) > 0.6) continue;
      const phase = (ui.tick / 90 + speck(x, y, 6)) % 1;
      const width = Math.round(9 * Math.sin(phase * Math.PI));
      pen.fillRect(
        view.x + column * TILE + 4 + speck(x, y, 7) * 14 + phase * 4,
        view.y + row * TILE + 6 + speck(x, y, 8) * 20,
        width,
        1,
      );
    }
  }
}

/** Dots for today, rings for the days after, a cross where it ends. */
function drawPath(ui: GameUI, world: World): void {
  const { plannedPath, selectedHero: hero } = ui;
  if (!plannedPath?.reachable || !hero) return;
  const pen = ui.ctx!;
  let left = hero.move;
  let [fromX, fromY] = [hero.x, hero.y];
  plannedPath.steps.forEach(({ x, y }, index) => {
    const isToday = left > 0;
    const isDiagonal = x !== fromX && y !== fromY;
    const isShift = (terrainAt(world.map, x, y) === 'water') !== (terrainAt(world.map, fromX, fromY) === 'water');
    left -= isShift
      ? Math.max(100, left)
      : Math.trunc(TERRAINS[terrainAt(world.map, x, y)].moveCost * (isDiagonal ? 1.41 : 1));
    [fromX, fromY] = [x, y];
    const [column, row] = [x - ui.camX, y - ui.camY];
    if (column < 0 || row < 0 || column >= VIEW_TILES || row >= VIEW_TILES) return;
    const [middleX, middleY] = [view.x + column * TILE + 16, view.y + row * TILE + 16];
    const colour = isToday ? '#ffe888' : '#e07058';
    if (index === plannedPath.steps.length - 1) {
      for (const [colourOf, width] of [
        ['#241a12', 5],
        [colour, 3],
      ] as const) {
        pen.strokeStyle = colourOf;
        pen.lineWidth = width;
        pen.beginPath();
        pen.moveTo(middleX - 6, middleY - 6);
        pen.lineTo(middleX + 6, middleY + 6);
        pen.moveTo(middleX + 6, middleY - 6);
        pen.lineTo(middleX - 6, middleY + 6);
        pen.stroke();
      }
      return;
    }
    fillRect(pen, middleX - 3, middleY - 3, 7, 7, '#241a12');
    fillRect(pen, middleX - 2, middleY - 2, 5, 5, colour);
  });
}

// ── The small map ──

const small = { x: 474, y: 8, side: 144 };

function drawSmallMap(ui: GameUI, world: World): void {
  const { map } = world;
  const layer = layersOf(ui).small;
  if (layer.canvas.width !== map.w || layer.canvas.height !== map.h)
    Object.assign(layer.canvas, { width: map.w, height: map.h });
  if (layer.key !== Math.floor(ui.tick / 20)) {
    layer.key = Math.floor(ui.tick / 20);
    paintSmallMap(layer.context, world);
  }
  const pen = ui.ctx!;
  const scale = small.side / Math.max(map.w, map.h);
  const [left, top] = [small.x + (small.side - map.w * scale) / 2, small.y + (small.side - map.h * scale) / 2];
  fillRect(pen, small.x, small.y, small.side, small.side, '#14100c');
  pen.imageSmoothingEnabled = false;
  pen.drawImage(layer.canvas, left, top, map.w * scale, map.h * scale);
  strokeBevel(pen, small.x - 2, small.y - 2, small.side + 4, small.side + 4, '#1c140e', '#8c7450');
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 1;
  pen.strokeRect(
    left + ui.camX * scale + 0.5,
    top + ui.camY * scale + 0.5,
    VIEW_TILES * scale - 1,
    VIEW_TILES * scale - 1,
  );
  const look = (x: number, y: number) => ui.lookAt(Math.floor((x - left) / scale), Math.floor((y - top) / scale));
  ui.blocks!.hit({ x: small.x, y: small.y, width: small.side, height: small.side }, 'small map', {
    act: () => look(ui.pointer.x, ui.pointer.y),
  });
}

function paintSmallMap(pen: CanvasRenderingContext2D, world: World): void {
  const { map } = world;
  const fog = fogOf(world);
  const image = pen.createImageData(map.w, map.h);
  const pixels = new Uint32Array(image.data.buffer);
  const pixelOf = (colour: string) => {
    const [r, g, b] = channelsOf(colour);
    return (255 << 24) | (b! << 16) | (g! << 8) | r!;
  };
  const known = new Map<string, number>();
  const kept = (colour: string) => {
    if (!known.has(colour)) known.set(colour, pixelOf(colour));
    return known.get(colour)!;
  };
  for (let cell = 0; cell < pixels.length; cell++)
    pixels[cell] = !fog[cell]
      ? kept('#201810')
      : map.blocked[cell]
        ? kept('#3c4c30')
        : kept(mapColour(map.tiles[cell]!));
  const dot = (x: number, y: number, colour: string) => {
    const cell = tileIndex(map, x, y);
    if (inBounds(map, x, y) && fog[cell]) pixels[cell] = kept(colour);
  };
  for (const { x, y, owner } of world.mines) dot(x, y, colourOf(owner));
  for (const { x, y, owner } of world.towns)
    for (const [dx, dy] of [
      [0, 0],
      [1, 0],
      [0, -1],
      [1, -1],
    ] as const)
      dot(x + dx, y + dy, colourOf(owner));
  for (const { x, y, owner } of world.heroes) dot(x, y, owner === 'blue' ? '#ffffff' : colourOf(owner));
  pen.putImageData(image, 0, 0);
}

// ── The right side ──

function drawSide(ui: GameUI, world: World): void {
  const pen = ui.ctx!;
  panel(ui, 456, 0, 184, 480);
  drawSmallMap(ui, world);
  write(ui, `Месяц ${world.month}, неделя ${world.week}, день ${world.day}`, 548, 170, ink.gold, {
    bold: true,
    align: 'center',
    most: 172,
  });
  resourceColumns(ui, 466, 176);

  const heroes = world.getPlayerHeroes('blue');
  const towns = world.getPlayerTowns('blue');
  heroes.slice(0, 5).forEach((hero, index) => {
    const y = 216 + index * 27;
    const isSelected = hero.id === world.selectedHeroId;
    fillRect(pen, 462, y, 88, 25, isSelected ? '#7a5834' : '#2c2016');
    strokeBevel(pen, 462, y, 88, 25, '#8c7450', '#1c140e');
    write(ui, hero.name, 466, y + 12, ink.text, { most: 80, bold: isSelected });
    fillRect(pen, 466, y + 17, 80, 4, '#14100c');
    fillRect(pen, 466, y + 17, Math.round(80 * Math.min(1, hero.move / hero.maxMove)), 4, '#78c850');
    const act = () => (isSelected ? heroBox(ui, hero) : ui.selectHero(hero));
    ui.blocks!.hit({ x: 462, y, width: 88, height: 25 }, `hero ${hero.id}`, {
      act,
      rightAct: () => heroBox(ui, hero),
      label: `${hero.name}, ${hero.level}-й уровень`,
    });
  });
  towns.slice(0, 5).forEach((town, index) => {
    const y = 216 + index * 27;
    fillRect(pen, 552, y, 82, 25, '#2c2016');
    strokeBevel(pen, 552, y, 82, 25, '#8c7450', '#1c140e');
    fillRect(pen, 555, y + 4, 5, 17, FACTIONS[town.faction]!.colour);
    write(ui, town.name, 563, y + 16, town.hasBuilt ? ink.dim : ink.text, { most: 68 });
    const label = `${town.name}. ${town.hasBuilt ? 'Сегодня здесь уже строили.' : 'Здесь можно строить.'}`;
    ui.blocks!.hit({ x: 552, y, width: 82, height: 25 }, `town ${town.id}`, {
      act: () => ui.enterTown(town.id),
      label,
    });
  });
  drawCompany(ui, 466, 356);
  const hero = ui.selectedHero;
  const dig = () => digHere(ui);
  button(ui, 462, 402, 56, 22, 'Герой', () => hero && heroBox(ui, hero), {
    isDisabled: !hero,
    tip: 'Кто он, что несёт и что умеет сказать (C)',
  });
  button(ui, 520, 402, 56, 22, 'Копать', dig, { isDisabled: !hero, tip: 'Занимает весь день (D)' });
  button(ui, 578, 402, 56, 22, 'Клад', () => treasureMap(ui), { tip: 'Карта, которую собирают по обелискам' });
  button(ui, 462, 426, 56, 22, 'Меню', () => gameMenu(ui), { tip: 'Escape' });
  const go = () => (ui.plannedPath ? ui.executeHeroMove() : nextHero(ui));
  button(ui, 520, 426, 56, 22, ui.plannedPath ? 'В путь' : 'Дальше', go, {
    tip: 'Идти, куда решили, или позвать следующего героя (пробел)',
  });
  button(ui, 578, 426, 56, 46, 'Ход', () => askEndTurn(ui), {
    isActive: heroes.every(({ move }) => move < 100),
    isDisabled: ui.isThinking,
    tip: 'Закончить день (E)',
  });
  button(ui, 462, 450, 56, 22, ui.audio.isQuiet ? 'Тихо' : 'Звук', () => ui.audio.toggle(), { tip: 'M' });
  button(ui, 520, 450, 56, 22, 'Сохр.', () => ui.saveGame() || ui.audio.playSfx('refuse'), {
    tip: 'F5. Загрузить — F9',
  });
}

function resourceColumns(ui: GameUI, x: number, y: number): void {
  const { resources } = ui.world!.getPlayer('blue')!;
  const income = ui.world!.playerDailyIncome('blue');
  (Object.keys(RESOURCES) as (keyof typeof RESOURCES)[]).forEach((key, index) => {
    const [left, top] = [x + (index % 3) * 56, y + Math.floor(index / 3) * 16];
    fillRect(ui.ctx!, left, top + 2, 8, 8, RESOURCES[key].color);
    strokeBevel(ui.ctx!, left, top + 2, 8, 8, '#fff8e0', '#1c140e');
    write(ui, String(resources[key]), left + 11, top + 10, ink.text, { bold: true, most: 42 });
    ui.blocks!.hit({ x: left, y: top, width: 54, height: 14 }, `res ${key}`, {
      label: `${RESOURCES[key].name}: ${resources[key]}, в день ${income[key] >= 0 ? '+' : ''}${income[key]}`,
    });
  });
}

/** The selected hero's army, small. */
function drawCompany(ui: GameUI, x: number, y: number): void {
  const hero = ui.selectedHero;
  hero?.army.forEach((slot, index) => {
    const left = x + index * 33;
    fillRect(ui.ctx!, left, y, 32, 40, '#2c2016');
    if (!slot || slot.count <= 0) return;
    ui.ctx!.save();
    ui.ctx!.beginPath();
    ui.ctx!.rect(left, y, 32, 40);
    ui.ctx!.clip();
    drawSmall(ui.ctx!, slot.unit, left + 16, y + 30);
    ui.ctx!.restore();
    write(ui, String(slot.count), left + 31, y + 39, '#ffffff', { bold: true, align: 'right' });
  });
}

// ── Deeds ──

function nextHero(ui: GameUI): void {
  const heroes = ui.world!.getPlayerHeroes('blue');
  const at = heroes.findIndex(({ id }) => id === ui.world!.selectedHeroId);
  const order = [...heroes.slice(at + 1), ...heroes.slice(0, at + 1)];
  const next = order.find(({ move }) => move >= 100) ?? order[0];
  if (next) ui.selectHero(next);
}

function askEndTurn(ui: GameUI): void {
  const { world } = ui;
  if (!world || ui.isThinking || ui.isWalking) return;
  const fresh = world.getPlayerHeroes('blue').filter((hero) => hero.move >= hero.maxMove && hero.move > 0);
  if (fresh.length === 0 || world.totalDays > 7) {
    ui.endPlayerTurn();
    return;
  }
  // In the first week somebody may not know yet that heroes walk.
  ui.openModal({
    w: 420,
    h: 150,
    title: 'Закончить день?',
    lines: [`${fresh[0]!.name} сегодня не сделал ни шага.`],
    customDraw: null,
    buttons: [
      {
        x: 70,
        y: 104,
        w: 130,
        h: 28,
        label: 'Закончить',
        primary: true,
        onClick: () => {
          ui.closeModal();
          ui.endPlayerTurn();
        },
      },
      { x: 220, y: 104, w: 130, h: 28, label: 'Подождать', onClick: () => ui.closeModal() },
    ],
  });
}

const digRefusals: Readonly<Record<string, string>> = {
  at_sea: 'Копать море запрещено здравым смыслом.',
  too_tired: 'Копать начинают с утра, со свежими силами.',
  bag_full: 'Сумка полна: найденное некуда положить.',
};

function digHere(ui: GameUI): void {
  const hero = ui.selectedHero;
  if (!hero || ui.isThinking) return;
  const { ok, reason, found, artifactId } = ui.world!.digAtCurrentTile(hero);
  if (!ok) {
    ui.statusText = digRefusals[reason!] ?? '';
    ui.audio.playSfx('refuse');
    return;
  }
  ui.hasNews = true;
  ui.audio.playSfx(found ? 'found' : 'dig');
  if (found)
    ui.tellVisit(hero, {
      event: 'artifact',
      artifactId,
      title: 'Клад!',
      lines: ['Лопата звякнула. Войско кричит так, что слышно соседям.'],
    });
  else ui.statusText = 'Яма вышла хорошая. Клада в ней нет.';
  ui.checkWorldEndState();
}

/** The ground around the treasure, as far as obelisks have told of it. */
function treasureMap(ui: GameUI): void {
  const { map } = ui.world!;
  const prize = map.ultimateArtifact;
  const pieces = 36;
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
          ? 'Пока это просто рамка. Ищите обелиски.'
          : `Собрано кусков: ${shown} из ${pieces}.`,
    ],
    customDraw: (pen, x, y) => {
      if (!prize) return;
      const [left, top, tiles] = [x + 68, y + 78, 7];
      pen.save();
      pen.beginPath();
      pen.rect(left, top, 224, 224);
      pen.clip();
      for (let row = 0; row < tiles; row++) {
        for (let column = 0; column < tiles; column++) {
          const [toX, toY] = [prize.x - 3 + column, prize.y - 3 + row];
          if (!inBounds(map, toX, toY)) continue;
          drawGround(pen, map, toX, toY, left + column * TILE, top + row * TILE);
          if (map.blocked[tileIndex(map, toX, toY)])
            drawGrowth(pen, map, toX, toY, left + column * TILE, top + row * TILE);
        }
      }
      write(ui, '×', left + 112, top + 122, '#c02010', { bold: true, size: 30, align: 'center' });
      // In an order without any order; the middle comes last.
      const order = Array.from({ length: pieces }, (_, at) => at).toSorted((a, b) => pieceTurn(a) - pieceTurn(b));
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

const pieceTurn = (at: number) => speck(at, 3) + (Math.hypot((at % 6) - 2.5, Math.floor(at / 6) - 2.5) < 1 ? 2 : 0);

export function gameMenu(ui: GameUI): void {
  const close = (act: () => void) => () => {
    ui.closeModal();
    act();
  };
  const choices: readonly (readonly [string, () => void])[] = [
    ['Вернуться к войне', () => {}],
    [
      'Сохранить (F5)',
      () => ui.saveGame() || ui.showInfoModal('Не сохранилось', 'Записать игру не удалось. Прежнее сохранение цело.'),
    ],
    ['Загрузить (F9)', () => ui.loadByKey()],
    [
      'Цель и новости',
      () =>
        ui.showInfoModal(ui.world!.map.name, [
          ...ui.wrapText(ui.world!.aim.text, 52),
          ...ui.world!.log.slice(-12).map((line) => line.slice(0, 60)),
        ]),
    ],
    ['В главное меню', () => ui.goToMenu()],
  ];
  ui.openModal({
    w: 300,
    h: 60 + choices.length * 36 + 10,
    title: 'Меню',
    lines: [],
    customDraw: null,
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

// ── What the pointer rests on ──

const crowds: readonly (readonly [number, string])[] = [
  [250, 'без счёта'],
  [100, 'тьма'],
  [50, 'толпа'],
  [20, 'отряд'],
  [8, 'кучка'],
  [0, 'несколько'],
];
const crowd = (count: number) => crowds.find(([from]) => count >= from)![1];

const objectNames: Readonly<Record<Exclude<ObjectType, 'monster' | 'pile'>, string>> = {
  chest: 'Сундук',
  artifact: 'Что-то блестит',
  demon_cave: 'Пещера демона',
  sphinx: 'Сфинкс. Спрашивает',
  well: 'Колодец: +400 шагов и полная книга',
  temple: 'Храм: дух войска до боя',
  fountain: 'Фонтан: удача до боя',
  wreck: 'Разбитый корабль',
  obelisk: 'Обелиск: кусок карты клада',
  lighthouse: 'Маяк: +500 шагов в море',
  mill: 'Мельница: раз в неделю что-нибудь ценное',
  stone: 'Мудрый камень: +600 опыта',
  shrine: 'Святилище: учит заклинанию',
  camp: 'Лагерь: раз в неделю новобранцы',
  signpost: 'Указатель',
  flotsam: 'Обломки на волнах',
};

/** How a fight would probably end, in the words of a careful scout. */
function odds(ui: GameUI, power: number): string {
  const hero = ui.selectedHero;
  if (!hero) return '';
  const share = power / Math.max(1, heroPower(hero));
  return share < 0.25
    ? ' — разбегутся'
    : share < 0.55
      ? ' — справимся'
      : share < 0.9
        ? ' — будет тяжело'
        : ' — не сегодня';
}

function nameOfObject(ui: GameUI, object: MapObject): string {
  if (object.type === 'monster')
    return `${UNITS[object.unit!]!.name}, ${crowd(object.count!)}${odds(ui, unitPower(object.unit!) * object.count!)}`;
  if (object.type === 'pile') return RESOURCES[object.res!].name;
  return objectNames[object.type] + (isSpent(ui.world!, object) ? ' (на этой неделе пусто)' : '');
}

function describe(ui: GameUI, x: number, y: number): string {
  const world = ui.world!;
  if (!inBounds(world.map, x, y)) return '';
  if (!fogOf(world)[tileIndex(world.map, x, y)]) return 'Здесь ещё никто не был';
  const hero = world.getHeroAt(x, y);
  const isOwn = (owner: string | null) => owner === 'blue';
  const lord = (owner: string | null) => world.getPlayer(owner)?.rulerName ?? 'ничей';
  if (hero) return isOwn(hero.owner) ? hero.name : `${hero.name} (${lord(hero.owner)})${odds(ui, heroPower(hero))}`;
  const town = world.getTownAt(x, y);
  if (town) {
    const guard = isEmpty(town.garrison)
      ? ', никого'
      : odds(ui, armyTotalPower(town.garrison) * (town.buildings.castle ? 1.25 : 1));
    return `${town.name}: ${FACTIONS[town.faction]!.name} (${isOwn(town.owner) ? 'ваш' : lord(town.owner)})${isOwn(town.owner) ? '' : guard}`;
  }
  const mine = world.mines.find((one) => one.x === x && one.y === y);
  if (mine)
    return `Рудник: ${RESOURCES[mine.res].name.toLowerCase()} (${isOwn(mine.owner) ? 'ваш' : lord(mine.owner)})`;
  const object = world.getObjectAt(x, y);
  if (object) return nameOfObject(ui, object);
  if (world.map.boats.some((boat) => boat.x === x && boat.y === y && !boat.occupied))
    return 'Лодка. Посадка займёт остаток дня';
  return TERRAINS[terrainAt(world.map, x, y)].name;
}

const tileUnder = (ui: GameUI, x: number, y: number) => {
  const [column, row] = [Math.floor((x - view.x) / TILE), Math.floor((y - view.y) / TILE)];
  const isInside = column >= 0 && row >= 0 && column < VIEW_TILES && row < VIEW_TILES;
  return isInside ? { x: ui.camX + column, y: ui.camY + row } : undefined;
};

export const adventure: GameScreen = {
  draw(ui) {
    const world = ui.world!;
    const pen = ui.ctx!;
    fillRect(pen, 0, 0, 456, 480, '#3c2c1e');
    pen.save();
    pen.beginPath();
    pen.rect(view.x, view.y, view.side, view.side);
    pen.clip();
    drawGroundLayer(ui, world);
    drawWaves(ui, world);
    const things = thingsInView(ui, world);
    for (const thing of things) thing.draw();
    drawPath(ui, world);
    const tile = ui.modal ? undefined : tileUnder(ui, ui.pointer.x, ui.pointer.y);
    if (tile) {
      pen.strokeStyle = 'rgba(255,255,255,0.55)';
      pen.lineWidth = 1;
      pen.strokeRect(
        view.x + (tile.x - ui.camX) * TILE + 0.5,
        view.y + (tile.y - ui.camY) * TILE + 0.5,
        TILE - 1,
        TILE - 1,
      );
    }
    ui.pops.draw(pen);
    pen.restore();
    strokeBevel(pen, view.x - 2, view.y - 2, view.side + 4, view.side + 4, '#1c140e', '#8c7450');
    const text = ui.isThinking
      ? `Ходит ${world.getPlayer(world.currentPlayer)?.rulerName}…`
      : tile
        ? describe(ui, tile.x, tile.y)
        : ui.statusText;
    write(ui, text, 10, 470, tile ? ink.text : ink.gold, { bold: true, most: 440 });
    drawSide(ui, world);
  },

  click(ui, x, y, mouseButton) {
    const tile = tileUnder(ui, x, y);
    const world = ui.world!;
    if (!tile || ui.isThinking) return;
    if (ui.isWalking) {
      ui.isWalking = false; // A click calls the walker back.
      return;
    }
    const hero = world.getHeroAt(tile.x, tile.y);
    const town = world.getTownAt(tile.x, tile.y);
    if (mouseButton === 2) {
      ui.statusText = describe(ui, tile.x, tile.y);
      const object = world.getObjectAt(tile.x, tile.y);
      const isSeen = fogOf(world)[tileIndex(world.map, tile.x, tile.y)];
      if (isSeen && object?.type === 'monster') {
        const { name, about } = UNITS[object.unit!]!;
        ui.showInfoModal(
          name,
          [...ui.wrapText(about, 52), `Их здесь: ${crowd(object.count!)}.`],
          undefined,
          (pen, left, top) => drawCreature(pen, object.unit!, left + 230, top + 180, 2),
        );
      } else if (hero?.owner === 'blue') heroBox(ui, hero);
      return;
    }
    if (hero?.owner === 'blue' && hero === ui.selectedHero) {
      if (town?.owner === 'blue') ui.enterTown(town.id);
      else heroBox(ui, hero);
      return;
    }
    const isPlanned = ui.plannedTarget?.x === tile.x && ui.plannedTarget.y === tile.y;
    if (isPlanned && ui.plannedPath?.reachable) ui.executeHeroMove();
    else if (hero?.owner === 'blue' && !ui.plannedPath) ui.selectHero(hero);
    else if (!ui.selectedHero && town?.owner === 'blue') ui.enterTown(town.id);
    else ui.planPath(tile.x, tile.y);
  },

  key(ui, code) {
    const scroll: Readonly<Record<string, readonly [number, number]>> = {
      ArrowLeft: [-2, 0],
      ArrowRight: [2, 0],
      ArrowUp: [0, -2],
      ArrowDown: [0, 2],
    };
    const shift = scroll[code];
    if (shift) {
      const half = Math.floor(VIEW_TILES / 2);
      ui.lookAt(ui.camX + half + shift[0], ui.camY + half + shift[1]);
      return true;
    }
    const hero = ui.selectedHero;
    const deeds: Readonly<Record<string, () => void>> = {
      KeyE: () => askEndTurn(ui),
      Space: () => (ui.plannedPath ? ui.executeHeroMove() : nextHero(ui)),
      Enter: () =>
        ui.plannedPath ? ui.executeHeroMove() : hero && ui.enterTown(ui.world!.getTownAt(hero.x, hero.y)?.id ?? ''),
      KeyN: () => nextHero(ui),
      KeyT: () => ui.enterTown(ui.world!.getPlayerTowns('blue')[0]?.id ?? ''),
      KeyC: () => hero && heroBox(ui, hero),
      KeyD: () => digHere(ui),
      Escape: () => gameMenu(ui),
    };
    const deed = Object.hasOwn(deeds, code) ? deeds[code] : undefined;
    if (!deed || ui.isThinking) return deed !== undefined;
    deed();
    return true;
  },
};

export { resourceBar };
