/*
 * Holds the player's state and turns one tic of input into movement, use of doors and switches,
 * and shots. The tic methods share weaponFrame, the pressed flags and the position, which clipMove
 * changes through placeAt. Damage lowers health but leaves the mode alone. Pickups, projectiles
 * and their effects are also advanced here, against the tiles and actors that the class inherits.
 */
import { DEG, PLAYER, TIC } from '../data/constants.ts';
import { PROJECTILES } from '../data/enemies.ts';
import { PICKUPS, WEAPONS, type Weapon } from '../data/things.ts';
import { TEXTURES } from '../data/walls.ts';
import { Actors } from './actors.ts';
import type { StaticThing } from './level.ts';
import type { Actor, Input, Projectile } from './records.ts';

/**
 * Wall values are texture indices plus one, since 0 stands for no wall.
 */
const switchDown = 1 + TEXTURES.indexOf('switchdown');
const explosion = ['boom0', 'boom1', 'boom2', 'boom3'] as const;
const puff = ['puff0', 'puff1'] as const;

/** What the player does and what happens to him. */
export abstract class Player extends Actors {
  health: number = PLAYER.maxHealth;
  ammo: number = PLAYER.startAmmo;
  /**
   * Indexed by weapon number, like WEAPONS; 0 is the knife, which takeUpWeapon falls back on.
   */
  override weapons = [true, true, false, false];
  weapon = 1;
  /** The weapon the player chose, taken up again when there is ammunition. */
  chosen = 1;
  /** 0 at rest, 1 to 4 while firing. */
  weaponFrame = 0;
  weaponTics = 0;
  lives: number = PLAYER.lives;
  score = 0;
  nextExtra: number = PLAYER.extraLife;
  treasures = 0;

  invulnerable = false;
  noclip = false;
  fastRun = false;
  infiniteAmmo = false;
  heldCheatUsed = false;

  damageFlash = 0;
  bonusFlash = 0;
  killer: Actor | null = null;
  exitTics = 0;
  exitType = 0;
  /**
   * State of the keys in the previous tic, so that a held key is told from a new press.
   */
  private usePressed = false;
  private firePressed = false;

  // Moving

  tryMove(x: number, y: number): boolean {
    // Every tile the player's square touches must be free: with a radius of 0.3, x = 2.1 would
    // test columns 1 and 2.
    const r = PLAYER.radius;
    // Without clipping he passes through tiles, but living actors still stand in his way.
    if (!this.noclip) {
      for (let tileY = Math.floor(y - r); tileY <= Math.floor(y + r); tileY++) {
        for (let tileX = Math.floor(x - r); tileX <= Math.floor(x + r); tileX++) {
          if (this.tileBlocked(tileX, tileY)) return false;
        }
      }
    }
    const isNear = (actor: Actor, atX: number, atY: number) =>
      Math.abs(actor.x - atX) < 0.72 && Math.abs(actor.y - atY) < 0.72;
    return !this.actors.some(
      (actor) =>
        actor.state !== 'dead' && actor.state !== 'die' && isNear(actor, x, y) && !isNear(actor, this.px, this.py), // One that already overlaps must never trap the player.
    );
  }

  clipMove(dx: number, dy: number): void {
    // Steps of at most 0.2 keep a fast move from jumping over an obstacle: dx 0.5 and dy 0.1 make
    // ceil(2.5) = 3 steps. The lower limit of 1 avoids dividing by zero.
    const steps = Math.max(1, Math.ceil(Math.max(Math.abs(dx), Math.abs(dy)) / 0.2));
    for (let step = 0; step < steps; step++) {
      const x = this.px + dx / steps;
      const y = this.py + dy / steps;
      // When the full step is blocked, x alone and then y alone is tried, which makes him slide
      // along walls.
      if (this.tryMove(x, y)) this.placeAt(x, y);
      else if (this.tryMove(x, this.py)) this.placeAt(x, this.py);
      else if (this.tryMove(this.px, y)) this.placeAt(this.px, y);
    }
  }

  private placeAt(x: number, y: number): void {
    this.px = x;
    this.py = y;
    // Has to be read before tileX and tileY change, or the comparison below could not notice a new
    // area.
    const before = this.playerArea();
    this.tileX = Math.floor(x);
    this.tileY = Math.floor(y);
    if (this.playerArea() !== before) this.areaDirty = true;
  }

  protected movePlayer({ fwd = 0, strafe = 0, turn = 0, mouseTurn = 0, run = false }: Input): void {
    const isRunning = run || this.fastRun;
    // mouseTurn is already the angle for this tic, so neither running nor the tic rate scales it.
    this.angle += (turn * (isRunning ? PLAYER.runTurn : PLAYER.turn) * DEG) / TIC + mouseTurn;
    // Forward and sideways together have length 1.41 and are scaled back to 1, so diagonals are no
    // faster. Anything shorter than 1 keeps its slower pace.
    const length = Math.max(1, Math.hypot(fwd, strafe));
    const speed = (isRunning ? PLAYER.run : PLAYER.walk) * (this.fastRun ? 1.5 : 1);
    const forward = (fwd / length) * speed;
    const aside = (strafe / length) * speed;
    // Set before the early return, so it falls to zero when he stands still.
    this.thrust = Math.hypot(forward, aside);
    if (this.thrust === 0) return;
    const cos = Math.cos(this.angle);
    const sin = Math.sin(this.angle);
    this.clipMove((forward * cos - aside * sin) / TIC, (forward * sin + aside * cos) / TIC);
  }

  // Using

  use(): void {
    const [dx, dy] = this.facedStep();
    const x = this.tileX + dx;
    const y = this.tileY + dy;
    const { w, h, doors, doorAt, push, solid, exitAt, wall } = this.level;
    // Beyond the edge, the index below could wrap into a neighbouring row.
    if (x < 0 || y < 0 || x >= w || y >= h) return;
    const tile = y * w + x;
    // Where there is no door, doorAt gives -1, doors[-1] is undefined, and the other cases get
    // their turn.
    const door = doors[doorAt[tile]!];
    if (door) {
      this.operateDoor(door);
    } else if (push[tile] && !this.pushwall) {
      this.startPush(x, y, dx, dy);
    } else if (solid[tile] && exitAt[tile]) {
      this.exitType = exitAt[tile]!;
      wall[tile] = switchDown;
      this.snd('u_switch');
      this.mode = 'exit';
      this.exitTics = 0;
    } else if (solid[tile]) {
      this.snd('u_nothing');
    }
  }

  protected useOnPress({ use = false }: Input): void {
    // Holding the key down acts once; it must be released before it acts again.
    if (use && !this.usePressed) this.use();
    this.usePressed = use;
  }

  // Weapons

  protected weaponTic({ fire = false, weapon }: Input): void {
    if (weapon !== undefined && this.weapons[weapon]) {
      this.chosen = weapon;
      // While a shot is running only the choice is stored; restWeapon takes it up afterwards.
      if (this.weaponFrame === 0) this.takeUpWeapon();
    }
    const isPressed = fire && !this.firePressed;
    this.firePressed = fire;
    const def = WEAPONS[this.weapon]!;
    if (this.weaponFrame === 0) {
      // A weapon with repeat 0 needs a new press for each shot, the others also start from a held
      // trigger.
      if (isPressed || (fire && def.repeat > 0)) this.showWeapon(def, 1);
      return;
    }
    // A frame with pace 6 stays for six tics, as the sixth call brings the counter to 0.
    if (--this.weaponTics > 0) return;
    // Frames run from 1 to 4. With the trigger held and ammunition left, an automatic weapon jumps
    // back to frame def.repeat: a value of 3 gives 1, 2, 3, 4, 3, 4.
    if (this.weaponFrame < 4) this.showWeapon(def, this.weaponFrame + 1);
    else if (fire && def.repeat > 0 && this.hasAmmo()) this.showWeapon(def, def.repeat);
    else this.restWeapon();
  }

  private restWeapon(): void {
    this.weaponFrame = 0;
    // A weapon chosen during the shot appears now, and an empty gun gives way to the knife.
    this.takeUpWeapon();
  }

  private hasAmmo = (): boolean => this.ammo > 0 || this.infiniteAmmo;

  /** The chosen weapon, or the knife when there is nothing to shoot with. */
  private takeUpWeapon(): void {
    this.weapon = this.hasAmmo() ? this.chosen : 0;
  }

  private showWeapon(def: Weapon, frame: number): void {
    this.weaponFrame = frame;
    // Frames count from 1, while pace is indexed from 0.
    this.weaponTics = def.pace[frame - 1]!;
    if (!def.shots.includes(frame)) return;
    if (def.id === 'knife') this.knifeAttack(def);
    else if (this.hasAmmo()) {
      if (!this.infiniteAmmo) this.ammo--;
      this.gunAttack(def);
    }
  }

  /**
   * Unlike gunAttack it leaves madenoise alone. A roll of 160 deals 10 points.
   */
  private knifeAttack(def: Weapon): void {
    this.snd(def.snd);
    const target = this.findTarget(PLAYER.knifeReach);
    if (target) this.damageActor(target.actor, this.rand() >> 4);
  }

  gunAttack(def: Weapon): void {
    this.snd(def.snd);
    // Even a miss is heard.
    this.madenoise = true;
    const actor = this.findTarget(64)?.actor;
    if (!actor) return;
    const dist = this.tileDistance(actor);
    // Near shots cannot miss: a roll of 200 deals 50 points below two tiles and 33 below four.
    // Farther away one roll decides the hit and a second the damage; at distance 10 the first must
    // be at least 120.
    if (dist < 2) this.damageActor(actor, this.rand() >> 2);
    else if (dist < 4) this.damageActor(actor, Math.floor(this.rand() / 6));
    else if (Math.floor(this.rand() / 12) >= dist) this.damageActor(actor, Math.floor(this.rand() / 6));
  }

  /** The nearest enemy in the widening cone of the aim, with a clear line to it. */
  findTarget(maxDist: number): { actor: Actor; fwd: number } | undefined {
    const cos = Math.cos(this.angle);
    const sin = Math.sin(this.angle);
    let best: { actor: Actor; fwd: number } | undefined;
    for (const actor of this.actors) {
      if (actor.state === 'dead' || actor.state === 'die' || actor.def.invulnerable) continue;
      const dx = actor.x - this.px;
      const dy = actor.y - this.py;
      // Splits the offset into the part along the aim and the part across it.
      const fwd = dx * cos + dy * sin;
      const side = -dx * sin + dy * cos;
      // The constant 0.18 keeps the cone from narrowing to nothing at close range; the lower bound
      // on fwd drops whoever is behind.
      if (fwd <= 0.05 || fwd > maxDist || Math.abs(side) > fwd * PLAYER.aimTan + 0.18) continue;
      // Comparing distance first spares the line test for actors that could not win anyway.
      if (best && fwd >= best.fwd) continue;
      if (this.lineClear(this.px, this.py, actor.x, actor.y)) best = { actor, fwd };
    }
    return best;
  }

  // Being hit and picking up

  takeDamage(points: number, attacker: Actor | null): void {
    if (this.mode !== 'play') return;
    // On skill 0 a hit of 7 costs 1, and hits below 4 cost nothing and leave no flash.
    const hurt = this.skill === 0 ? points >> 2 : points;
    if (hurt <= 0) return;
    // Invulnerability spares the health only; flash and sound still follow.
    if (!this.invulnerable) this.health -= hurt;
    this.damageFlash = Math.min(1, this.damageFlash + hurt / 40 + 0.2);
    if (this.health > 0) {
      this.snd('p_hurt');
      return;
    }
    this.health = 0;
    this.killer = attacker;
  }

  givePoints(points: number): void {
    this.score += points;
    // One large award can cross several thresholds, and each one pays a life.
    while (this.score >= this.nextExtra) {
      this.nextExtra += PLAYER.extraLife;
      this.giveLife();
    }
  }

  private giveLife(): void {
    this.lives = Math.min(PLAYER.maxLives, this.lives + 1);
    this.snd('p_life');
  }

  protected checkPickups(): void {
    const { statics, statAt, w } = this.level;
    statics.forEach((thing, index) => {
      if (!thing.active || !thing.pick || thing.x !== this.tileX || thing.y !== this.tileY) return;
      if (!this.pickup(thing)) return;
      thing.active = false;
      const tile = thing.y * w + thing.x;
      // Leaves the entry alone when it belongs to another thing on the tile.
      if (statAt[tile] === index) statAt[tile] = -1;
    });
  }

  /** Answers whether the thing was taken: what would be wasted stays. */
  pickup({ spr }: StaticThing): boolean {
    const item = PICKUPS[spr]!;
    const isWaste = !item.life && !item.weapon && !item.key && !item.score;
    if (isWaste && item.health && this.health >= PLAYER.maxHealth) return false;
    if (isWaste && item.ammo && this.ammo >= PLAYER.maxAmmo) return false;
    this.health = Math.min(PLAYER.maxHealth, this.health + (item.health ?? 0));
    if (item.ammo) this.giveAmmo(item.ammo);
    if (item.weapon) this.giveWeapon(item.weapon);
    if (item.key) this.keys[item.key - 1] = true;
    if (item.treasure) this.treasures++;
    if (item.life) this.giveLife();
    else this.snd(item.snd);
    this.givePoints(item.score ?? 0);
    this.bonusFlash = 1;
    return true;
  }

  private giveAmmo(amount: number): void {
    this.ammo = Math.min(PLAYER.maxAmmo, this.ammo + amount);
    if (this.weaponFrame === 0) this.takeUpWeapon();
  }

  private giveWeapon(weapon: number): void {
    // Taking a weapon he owns, or one of a lower number, never changes his choice.
    const isBetter = !this.weapons[weapon] && weapon > this.chosen;
    this.weapons[weapon] = true;
    if (!isBetter) return;
    this.chosen = weapon;
    if (this.weaponFrame === 0) this.takeUpWeapon();
  }

  // What flies

  protected updateProjectiles(): void {
    // Returning true keeps the projectile in flight; a hit on the player or a wall bursts and
    // drops it.
    this.projectiles = this.projectiles.filter((flying) => {
      flying.t++;
      flying.x += flying.dx;
      flying.y += flying.dy;
      if (Math.abs(flying.x - this.px) < 0.5 && Math.abs(flying.y - this.py) < 0.5) {
        const [least, more] = PROJECTILES[flying.kind].damage;
        // The second damage number is a span, not an upper limit: with 20 and 100 a roll of 255
        // costs 120. The owner is an index into actors.
        this.takeDamage(least + Math.floor((this.rand() * more) / 255), this.actors[flying.owner] ?? null);
      } else if (!this.tileBlocked(Math.floor(flying.x), Math.floor(flying.y))) {
        return true;
      }
      this.burst(flying);
      return false;
    });
  }

  private burst({ x, y, dx, dy, kind }: Projectile): void {
    const seq = kind === 'rocket' ? explosion : puff;
    // Set back by one step, so that the burst shows in front of the wall and not inside it.
    this.effects.push({ x: x - dx, y: y - dy, seq, f: 0, tics: 0 });
    this.snd(kind === 'flask' ? 'u_glass' : 'u_boom', x, y);
  }

  protected updateEffects(): void {
    for (const effect of this.effects) {
      // Each picture lasts six tics, so an explosion of four lasts 24.
      if (++effect.tics < 6) continue;
      effect.tics = 0;
      effect.f++;
    }
    this.effects = this.effects.filter(({ f, seq }) => f < seq.length);
  }
}
