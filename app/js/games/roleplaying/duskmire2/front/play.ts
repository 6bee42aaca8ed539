/** What clicks do in the world, and what the rules tell. */
import type { Hit } from '../picture/renderer.ts';
import { dropHeld } from '../rules/ground.ts';
import { cmdMove, cmdPick, cmdSkill, cmdTalk, cmdUse } from '../rules/orders.ts';
import type { Ent, FloorItem, Game, GameEvent, Thing } from '../rules/types.ts';
import { AREAS } from '../tables/areas.ts';
import type { UI } from '../ui.ts';
import type { Theme } from './themes.ts';

export type Hold = 'move' | 'attack' | 'cast' | 'still' | null;

const isEnemy = (pick: Hit | undefined | null): pick is Hit => pick?.kind === 'ent' && (pick.ref as Ent).team === 1;

/** What the hand does in the land, once and for as long as a button is held. */
export class Hand {
  private readonly ui: UI;
  private now: Hold = null;
  private aimed: Ent | null = null;
  private sinceOrder = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get mode(): Hold {
    return this.now;
  }

  get target(): Ent | null {
    return this.aimed;
  }

  letGo(): void {
    this.now = this.aimed = null;
  }

  /** A press on the land itself. */
  press(game: Game, button: number): void {
    const { ui } = this;
    if (game.hero.dead) return;
    ui.turnAway();
    if (game.cursorMode) {
      game.cursorMode = null;
      return;
    }
    if (game.held) {
      if (button === 0) dropHeld(game);
      return;
    }
    const pick = ui.r.pick(ui.mx, ui.my);
    const at = ui.r.iso.toGround(ui.mx, ui.my);
    this.aimed = isEnemy(pick) ? (pick.ref as Ent) : null;
    this.sinceOrder = 0;
    if (button === 2) {
      this.now = 'cast';
      cast(game, game.char.right, pick, at, ui.isShift);
      return;
    }
    if (button !== 0) return;
    if (ui.isShift) {
      this.now = 'still';
      cast(game, game.char.left, pick, at, true);
    } else if (isEnemy(pick)) {
      this.now = 'attack';
      cast(game, game.char.left, pick, at, false);
    } else if (pick && go(game, pick)) this.now = null;
    else {
      this.now = 'move';
      cmdMove(game, at.x, at.y);
    }
  }

  /** A held button goes on with what it began. */
  goOn(game: Game, seconds: number): void {
    const { ui } = this;
    if (!this.now) return;
    if (!ui.isHeld(this.now === 'cast' ? 'Mouse2' : 'Mouse0')) {
      this.now = null;
      return;
    }
    this.sinceOrder += seconds;
    if (this.sinceOrder < 0.12 || game.hero.dead) return;
    this.sinceOrder = 0;
    const at = ui.r.iso.toGround(ui.mx, ui.my);
    if (this.now === 'move') {
      if (!ui.worldBlocked(ui.mx, ui.my)) cmdMove(game, at.x, at.y);
      return;
    }
    if (game.hero.act || game.hero.order) return;
    const { aimed } = this;
    const isThere = aimed && !aimed.dead && game.ents.includes(aimed);
    const skill = this.now === 'cast' ? game.char.right : game.char.left;
    if (isThere) cmdSkill(game, skill, { target: aimed, ...at, still: this.now === 'still' });
    else if (this.now !== 'attack') {
      const pick = ui.r.pick(ui.mx, ui.my);
      this.aimed = isEnemy(pick) ? (pick.ref as Ent) : null;
      cast(game, skill, pick, at, this.now === 'still' || ui.isShift);
    }
  }
}

function cast(game: Game, skill: string, pick: Hit | undefined, at: { x: number; y: number }, still: boolean): void {
  const isBody = pick?.kind === 'corpse';
  const target = isEnemy(pick) || isBody ? (pick!.ref as Ent) : undefined;
  cmdSkill(game, skill, { target, ...at, still });
}

/** Speaks, takes, uses; false when there is nothing to do with it. */
function go(game: Game, { kind, ref }: Hit): boolean {
  if (kind === 'item') cmdPick(game, ref as FloorItem);
  else if (kind === 'obj') cmdUse(game, ref as Thing);
  else if (kind === 'ent' && (ref as Ent).kind === 'npc') cmdTalk(game, ref as Ent & { kind: 'npc' });
  else return false;
  return true;
}

export function processEvents(ui: UI, game: Game): void {
  for (const event of game.events.splice(0)) hear(ui, game, event);
}

function hear(ui: UI, game: Game, event: GameEvent): void {
  const { hero } = game;
  if (event.k === 'msg') ui.msg(event.text, event.c);
  else if (event.k === 'overhead')
    ui.overheads.push({ id: event.id, text: event.text, ...(event.c && { c: event.c }), t: ui.t });
  else if (event.k === 'sfx') {
    const hasPlace = event.x !== 0 || event.y !== 0;
    ui.audio.sfx(event.id, hasPlace ? event.x - hero.x : 0, hasPlace ? event.y - hero.y : 0);
    if (event.id === 'slam' || event.id === 'blast') ui.r.tremble(3);
  } else if (event.k === 'quest') {
    ui.pages.showQuest(event.id);
    ui.audio.sfx('quest');
  } else if (event.k === 'lowdur') ui.msg('Снаряжение твоё при смерти! К Кельмре!', 'red');
  else if (event.k === 'lvlup') ui.audio.sfx('lvlup');
  else if (event.k === 'bossdown') ui.r.tremble(6);
  else if (event.k === 'talk') ui.pages.listen({ npc: event.npc, text: event.text });
  else if (event.k === 'npc') ui.meet(event.npc);
  else if (event.k === 'area') ui.arrive(event.id);
  else if (event.k === 'stash') ui.openTown('stash');
  else if (event.k === 'waypoints') ui.openTown('waypoints');
  else if (event.k === 'death') ui.closePanels();
  else if (event.k === 'cine') ui.startCine(event.id);
  else if (event.k === 'next') ui.goOnTo(event.diff);
  else ui.heroes.bookmark.keep();
}

export const musicOf = (game: Game): Theme => {
  const { music } = AREAS[game.area.id];
  return music;
};
