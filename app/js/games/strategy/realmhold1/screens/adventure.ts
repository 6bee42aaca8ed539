import type { GameScreen } from '../game-ui.ts';
import { tileIndex } from '../rules/rules.ts';
import { BOX_LINE, VIEW_TILES } from '../tables/constants.ts';
import { UNITS } from '../tables/units.ts';
import { drawCreature } from '../view/creatures.ts';
import { TILE } from '../view/ground.ts';
import { fillRect, strokeBevel } from '../view/sprites.ts';
import { heroBox } from './boxes.ts';
import { digHere, gameMenu, nextHero } from './deeds.ts';
import { crowd, describe } from './describe.ts';
import { ink, write } from './desk.ts';
import { drawMap, fogOf, tileUnder, view } from './map-view.ts';
import { drawSide } from './side.ts';
import { wrapText } from './wrap.ts';

export const adventure: GameScreen = {
  draw(ui) {
    const world = ui.world!;
    const pen = ui.ctx!;
    fillRect(pen, 0, 0, 456, 480, '#3c2c1e');
    pen.save();
    pen.beginPath();
    pen.rect(view.x, view.y, view.side, view.side);
    pen.clip();
    drawMap(ui, world);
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
    const isDescribed = tile && !ui.status.isNew;
    const text = ui.isThinking
      ? `Ходит ${world.getPlayer(world.currentPlayer)?.rulerName}…`
      : isDescribed
        ? describe(ui, tile.x, tile.y)
        : ui.status.text;
    write(ui, text, 10, 470, isDescribed ? ink.text : ink.gold, { bold: true, most: 440 });
    drawSide(ui, world);
  },

  click(ui, x, y, mouseButton) {
    const tile = tileUnder(ui, x, y);
    const world = ui.world!;
    if (ui.isThinking) ui.skipRiders();
    if (!tile || ui.isThinking) return;
    if (ui.journey.isWalking) {
      ui.journey.halt();
      return;
    }
    const hero = world.getHeroAt(tile.x, tile.y);
    const town = world.getTownAt(tile.x, tile.y);
    if (mouseButton === 2) {
      ui.status.tell(describe(ui, tile.x, tile.y));
      const object = world.getObjectAt(tile.x, tile.y);
      const isSeen = fogOf(world)[tileIndex(world.map, tile.x, tile.y)];
      if (isSeen && object?.type === 'monster') {
        const { name, about } = UNITS[object.unit!]!;
        ui.showInfoModal(
          name,
          [...wrapText(about, BOX_LINE), `Их здесь: ${crowd(object.count!)}.`],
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
    if (ui.journey.leadsTo(tile.x, tile.y)) ui.journey.begin();
    else if (hero?.owner === 'blue' && !ui.journey.path) ui.selectHero(hero);
    else if (!ui.selectedHero && town?.owner === 'blue') ui.enterTown(town.id);
    else ui.journey.plan(tile.x, tile.y);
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
      KeyE: () => ui.endPlayerTurn(),
      Space: () => (ui.journey.path ? ui.journey.begin() : nextHero(ui)),
      Enter: () => {
        const town = hero ? ui.world!.getTownAt(hero.x, hero.y) : ui.world!.getPlayerTowns('blue')[0];
        if (ui.journey.path) ui.journey.begin();
        else ui.enterTown(town?.id ?? '');
      },
      KeyN: () => nextHero(ui),
      KeyT: () => ui.enterTown(ui.world!.getPlayerTowns('blue')[0]?.id ?? ''),
      KeyC: () => hero && heroBox(ui, hero),
      KeyD: () => digHere(ui),
      Escape: () => gameMenu(ui),
      KeyP: () => gameMenu(ui),
    };
    const deed = Object.hasOwn(deeds, code) ? deeds[code] : undefined;
    if (!deed || ui.isThinking) return deed !== undefined;
    deed();
    return true;
  },
};
