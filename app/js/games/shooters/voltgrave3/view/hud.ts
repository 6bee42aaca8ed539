/*
 * Draws the flat layer over a match on a canvas: status numbers, crosshair, messages, medals,
 * scores and the final table. Events arrive through small methods that merely store them with the
 * time they happened, and each drawing compares those times with the present one to decide what
 * still shows and how faded it is. The times given to those methods must therefore run on the same
 * clock as the state's time. Places are reckoned on a screen of 640 by 480 and scaled to the
 * canvas. Weapon, head and armour pictures are only listed here, for the scene to draw.
 */
import type { Words } from '#kits/games/words.ts';
import { clamp } from '#lib/numbers.ts';
import { arenaOf, type MapId } from '../arenas/arenas.ts';
import { LAVA, SLIME } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Award, Player } from '../rules/records.ts';
import { rankOf, standings } from '../rules/score.ts';
import { WEAPONS, WP } from '../rules/tables.ts';
import { awardNames, drawCrosshair, itemIcon, medalIcon, small, weaponIcon } from './signs.ts';

const large = "Impact, 'Arial Narrow Bold', 'Arial Black', sans-serif";
/**
 * How long the head of the last attacker stays in the corner.
 */
const attackerTime = 8;
const noticeTime = 5;
/**
 * How long the row of weapons stays after a choice, and how long that choice is reported by
 * chosenWeapon.
 */
const choiceTime = 1.4;
/** How much of the red of pain goes in a second. */
const flashPace = 1.8;

/**
 * A rectangle in canvas pixels, already scaled. The weapon number comes with weapons and the
 * player with heads; armour needs neither.
 */
export interface IconRequest {
  kind: 'weapon' | 'head' | 'armor';
  wp?: number;
  p?: Player;
  x: number;
  y: number;
  w: number;
  h: number;
}
export interface HudState {
  /** Through whose eyes. */
  me?: Player | undefined;
  showStatus: boolean;
  /**
   * The clock of messages and effects. Powerups, the wait after death and the match clock go by
   * the game's own time instead.
   */
  time: number;
  game: Game;
  /** What the eye is in, as `pointContents` tells. */
  around: number;
  map: MapId;
  words: Words;
  showScores: boolean;
  crosshair: number;
  /**
   * Left undefined, no number is shown.
   */
  fps?: number | undefined;
  /** What somebody who plays for the first time is told. */
  lesson?: string | undefined;
  /** Watched, not played. */
  isWatching: boolean;
  gameName: string;
}
/**
 * Here t is the moment the notice was made, not when it ends; how long it lasts is decided where
 * it is drawn.
 */
interface Notice {
  text: string;
  t: number;
  colour: string;
  /** Who says it, if it was said. */
  speaker?: string;
}

/**
 * Pairs of Russian and English, handed to the words' say. Several methods have a parameter t that
 * hides this table, so look at the scope before using it.
 */
const t = {
  place: ['место', 'place'],
  tied: ['делите', 'tied'],
  won: ['Вас одолел', 'Fragged by'],
  frags: ['Фраги', 'Frags'],
  deaths: ['Потери', 'Deaths'],
  ping: ['Пинг', 'Ping'],
  name: ['Имя', 'Name'],
  accuracy: ['Меткость', 'Accuracy'],
  fire: ['Огонь: ещё раз', 'Fire: once more'],
  lowAmmo: ['МАЛО ПАТРОНОВ', 'LOW AMMO'],
  noAmmo: ['ПАТРОНОВ НЕТ', 'OUT OF AMMO'],
  sudden: ['СЛЕДУЮЩИЙ ФРАГ РЕШАЕТ', 'NEXT FRAG WINS'],
  watching: ['Смотрим за:', 'Watching:'],
  another: ['Огонь: другой боец. Esc: хватит', 'Fire: somebody else. Esc: enough'],
  onward: ['Огонь: дальше', 'Fire: onward'],
} as const;

/** Everything that stands over the picture of a match. */
export class HUD {
  readonly canvas: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D;
  /**
   * Oldest first and five at most; lines that have run out are removed while drawing.
   */
  private notify: Notice[] = [];
  private center: Notice | undefined;
  private pickup: { text: string; t: number } | undefined;
  private awards: { award: Award; t: number }[] = [];
  /**
   * Means something only while wselT is recent, which is why a reset can leave it alone.
   */
  private wsel = 0;
  /**
   * Long enough ago that nothing counts as chosen when the clock starts at 0.
   */
  private wselT = -10;
  /**
   * Strength of the red, from 0 to 1.
   */
  private flash = 0;
  /**
   * Angle of the last pain; undefined means it came from no particular side.
   */
  private flashDir: number | undefined;
  private attacker: { id: number; t: number } | undefined;
  private big: Notice | undefined;
  private hitT = -10;
  /** Who is in the crosshair, or was a moment ago. */
  private aimedAt: Notice | undefined;

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    // A canvas gives null here if it already has a context of another kind, such as WebGL, so this
    // layer needs a canvas of its own.
    this.ctx = canvas.getContext('2d')!;
  }

  reset(): void {
    // The fields are set by name to get them all in one go, so a new field that holds an event has
    // to be added here by hand.
    Object.assign(this, { notify: [], center: undefined, pickup: undefined, awards: [], wselT: -10, flash: 0 });
    Object.assign(this, { flashDir: undefined, attacker: undefined, big: undefined, hitT: -10, aimedAt: undefined });
  }

  // ── What it is told ──

  /** A line among those at the upper edge. */
  say(text: string, t: number, colour = '#fff'): void {
    // A sixth line pushes out the oldest, however fresh that one is.
    this.notify = [...this.notify, { text, t, colour }].slice(-5);
  }

  /** Somebody has said something. */
  chat(speaker: string, text: string, t: number): void {
    this.notify = [...this.notify, { text, t, colour: '#fff', speaker }].slice(-5);
  }

  /** In the middle, for what concerns the player himself. */
  tell(text: string, t: number, colour: string): void {
    this.center = { text, t, colour };
  }

  /** What the announcer cries. */
  cry(text: string, t: number): void {
    // Fades during play like the others, but the last cry is shown again without a time limit when
    // the match is over.
    this.big = { text, t, colour: '#ffc860' };
  }

  took(text: string, t: number): void {
    this.pickup = { text, t };
  }

  award(award: Award, t: number): void {
    this.awards.push({ award, t });
  }

  /** A shot has hit. */
  hit(t: number): void {
    this.hitT = t;
  }

  aimAt(text: string, t: number, isFriend: boolean): void {
    this.aimedAt = { text, t, colour: isFriend ? '#90e890' : '#ffd0b0' };
  }

  /** Pain, and from which side it came. */
  feel(amount: number, side: number | undefined): void {
    // Even a scratch gives 0.25. Damage of 45 gives 0.75, and a second such hit before it fades
    // reaches the limit of 1.
    this.flash = Math.min(1, this.flash + 0.25 + amount / 90);
    // The newest hit decides the side for the whole flash, even when that hit has none.
    this.flashDir = side;
  }

  blame(id: number, t: number): void {
    this.attacker = { id, t };
  }

  /**
   * Takes the time that has passed since the last call. Drawing does not fade the flash by itself;
   * from full strength it takes about 0.56 seconds.
   */
  fade(seconds: number): void {
    this.flash = Math.max(0, this.flash - seconds * flashPace);
  }

  get pain(): number {
    return this.flash;
  }

  chooseWeapon(wp: number, t: number): void {
    this.wsel = wp;
    this.wselT = t;
  }

  /** The one that was chosen a moment ago, and is perhaps not in his hands yet. */
  chosenWeapon(time: number): number | undefined {
    return time - this.wselT < choiceTime ? this.wsel : undefined;
  }

  /**
   * The smaller ratio wins, so the 640 by 480 area fits whole. A canvas of 1920 by 1080 gives a
   * scale of 2.25 and a left margin of 240. It is reckoned anew on each reading, so a change of
   * canvas size needs no notice.
   */
  get layout(): { w: number; h: number; s: number; ox: number } {
    const { width: w, height: h } = this.canvas;
    const s = Math.min(h / 480, w / 640);
    return { w, h, s, ox: (w - 640 * s) / 2 };
  }

  clear(): void {
    this.ctx.clearRect(0, 0, this.canvas.width, this.canvas.height);
  }

  // ── Letters ──

  text(
    ctx: CanvasRenderingContext2D,
    text: string,
    x: number,
    y: number,
    size: number,
    colour = '#fff',
    align: CanvasTextAlign = 'left',
    font = small,
  ): void {
    // Font, alignment and baseline are set on each call, so callers need not restore them. Whoever
    // measures a text first must set the same font himself.
    ctx.font = `${size}px ${font}`;
    ctx.textAlign = align;
    ctx.textBaseline = 'middle';
    // At least one pixel, or small letters would lose their shadow. It is painted first so that
    // the letters lie on top.
    const shadow = Math.max(1, size / 12);
    ctx.fillStyle = 'rgba(0,0,0,0.85)';
    ctx.fillText(text, x + shadow, y + shadow);
    ctx.fillStyle = colour;
    ctx.fillText(text, x, y);
  }

  /** What of the status bar the scene draws in three dimensions. */
  icons({
    me,
    showStatus,
    time,
    game,
  }: Pick<HudState, 'me' | 'showStatus' | 'time'> & { game: Pick<Game, 'player'> }): IconRequest[] {
    if (!me || !showStatus) return [];
    const { w, h, s, ox } = this.layout;
    const [y, size] = [h - 46 * s, 42 * s];
    const list: IconRequest[] = [];
    // The gauntlet has no ammunition number beside which an icon would stand.
    if (me.weapon !== WP.GAUNTLET) list.push({ kind: 'weapon', wp: me.weapon, x: ox + 102 * s, y, w: size, h: size });
    list.push({ kind: 'head', p: me, x: ox + 288 * s, y: y - 2 * s, w: size, h: 46 * s });
    if (me.armor > 0) list.push({ kind: 'armor', x: ox + 472 * s, y, w: size, h: size });
    const { attacker } = this;
    // Looked up by number each time, so an attacker who can no longer be found simply has no head
    // here.
    const who = attacker && time - attacker.t < attackerTime ? game.player(attacker.id) : undefined;
    // Nobody is shown as his own attacker. This icon keeps to the right edge of the canvas, not to
    // the 640 wide area.
    if (who && who !== me) list.push({ kind: 'head', p: who, x: w - 56 * s, y: 26 * s, w: 48 * s, h: 48 * s });
    return list;
  }

  // ── The picture ──

  draw(st: HudState): void {
    const { ctx } = this;
    const { w, h, s } = this.layout;
    this.clear();
    const { me, game } = st;
    // Liquid and pain go down first, since they cover the whole canvas and would tint numbers
    // drawn before them.
    this.drawLiquid(st.around);
    this.drawFlash(w, h);
    if (me && st.showStatus) this.drawStatus(st, me);
    if (me?.alive && !st.isWatching && game.state === 'play') this.drawAim(st, me);
    const isOver = game.state === 'over';
    const hasBoard = st.showScores || isOver;
    // Messages give way to the table. As they are also cleared away in there, old ones wait until
    // the table is gone and are dropped then.
    if (!hasBoard) this.drawNotices(st);
    this.drawScores(st);
    if (st.fps !== undefined) this.text(ctx, `${st.fps}`, w - 8 * s, 12 * s, 11 * s, '#a0ffa0', 'right');
    if (st.isWatching && me) {
      const say = `${st.words.say(t.watching)} ${me.name}`;
      this.text(ctx, say, w / 2, h - 72 * s, 13 * s, '#ffe0a0', 'center');
      this.text(ctx, st.words.say(t.another), w / 2, h - 56 * s, 9 * s, '#c0b090', 'center');
    }
    if (hasBoard) this.drawBoard(st);
    if (!isOver) return;
    this.hint(st.words.say(t.onward));
    // The age of the cry is not asked here, so the result stays readable until the player goes on.
    if (this.big) this.text(this.ctx, this.big.text, w / 2, h * 0.82, 30 * s, '#ffc860', 'center', large);
  }

  /** A line at the lower edge. */
  hint(text: string): void {
    const { w, h, s } = this.layout;
    this.text(this.ctx, text, w / 2, h - 24 * s, 12 * s, '#ffe0a0', 'center');
  }

  private drawLiquid(around: number): void {
    // The contents are bits and may hold others besides these two, hence the test by mask. If both
    // are set, lava decides the colour.
    if (!(around & (LAVA | SLIME))) return;
    const { ctx } = this;
    const { w, h } = this.layout;
    ctx.fillStyle = around & LAVA ? 'rgb(235 70 0 / 0.6)' : 'rgb(50 150 10 / 0.55)';
    ctx.fillRect(0, 0, w, h);
  }

  private drawFlash(w: number, h: number): void {
    const { ctx, flash } = this;
    if (flash <= 0.01) return;
    const dir = this.flashDir;
    // The red spreads from a point beyond the edge on the side of the pain: angle 0 puts it above
    // the top, and π/2 at −0.1 of the width, off to the left.
    const [x, y] =
      dir === undefined ? [w / 2, h / 2] : [w / 2 - Math.sin(dir) * w * 0.6, h / 2 - Math.cos(dir) * h * 0.6];
    const red = ctx.createRadialGradient(x, y, 0, x, y, w * 0.62);
    const strong = clamp(flash) * 0.6;
    // With a direction the red is strongest at its source and dies away outwards. Without one it
    // is turned round: clear up to 0.4 of the radius and red at the rim.
    red.addColorStop(dir === undefined ? 1 : 0, `rgb(190 10 0 / ${strong})`);
    red.addColorStop(dir === undefined ? 0.4 : 1, 'rgb(190 10 0 / 0)');
    ctx.fillStyle = red;
    ctx.fillRect(0, 0, w, h);
  }

  private drawStatus({ game, time }: HudState, me: Player): void {
    const { ctx } = this;
    const { h, s, ox } = this.layout;
    const y = h - 25 * s;
    // Numbers are set by their right edge, so they grow to the left and keep their distance from
    // the icon that follows.
    const number = (value: number, right: number, colour: string) =>
      this.text(ctx, `${value}`, ox + right * s, y, 40 * s, colour, 'right', large);
    const ammo = me.ammo[me.weapon]!;
    // The number is dimmed for a moment after each shot, which makes it flicker while firing.
    const isRested = time - me.lastFired > 0.12;
    // A negative count stands for no count at all and shows no number.
    if (me.weapon !== WP.GAUNTLET && ammo >= 0)
      number(ammo, 96, ammo === 0 ? '#ff3020' : isRested ? '#ffc840' : '#a8884a');
    const health = Math.max(0, me.health);
    // The colour changes four times a second: at time 1.0 it is white, at 1.25 red.
    const isUrgent = health <= 25 && Math.floor(time * 4) % 2 === 0;
    number(health, 280, health > 100 ? '#fff' : isUrgent ? '#fff' : health <= 25 ? '#ff3020' : '#ffc840');
    if (me.armor > 0) number(me.armor, 464, me.armor > 100 ? '#fff' : '#ffc840');
    // Counts only what is running, so the rows close up without gaps: 86 units above the lower
    // edge, then 120, then 154.
    let row = 0;
    for (const key of ['quad', 'battlesuit', 'regen'] as const) {
      // Powerups hold the game time at which they end, not what is left.
      const left = me.powerups[key] - game.time;
      if (left <= 0) continue;
      const py = h - (86 + 34 * row++) * s;
      itemIcon(ctx, key, ox + 614 * s, py, 26 * s);
      // Rounded up, so the last moment still reads 1 and not 0.
      this.text(ctx, `${Math.ceil(left)}`, ox + 594 * s, py, 22 * s, left < 5 ? '#ff6040' : '#fff', 'right', large);
    }
    if (me.holdable) itemIcon(ctx, me.holdable, ox + 614 * s, h - 25 * s, 28 * s);
  }

  private drawAim({ time, crosshair, words }: HudState, me: Player): void {
    const { ctx } = this;
    const { w, h, s } = this.layout;
    const isHit = time - this.hitT < 0.15;
    drawCrosshair(ctx, crosshair, w / 2, h / 2, s, isHit ? '#ff5030' : '#f0f0e0');
    const { aimedAt } = this;
    if (aimedAt && time - aimedAt.t < 0.7) {
      // Full at first, then fading during the last third of a second: 0.5 after the last aim it
      // stands at 0.6.
      ctx.globalAlpha = clamp((0.7 - (time - aimedAt.t)) * 3);
      this.text(ctx, aimedAt.text, w / 2, h / 2 + 34 * s, 11 * s, aimedAt.colour, 'center');
      // The alpha belongs to the context and would fade everything drawn later, so each fading
      // piece puts it back to 1.
      ctx.globalAlpha = 1;
    }
    const ammo = me.ammo[me.weapon]!;
    // The warning begins below these counts; a machine gun warns at 14 but not at 15. Weapons that
    // are not listed warn below 3.
    const few = { [WP.MACHINEGUN]: 15, [WP.LIGHTNING]: 20, [WP.PLASMA]: 10 }[me.weapon] ?? 3;
    if (me.weapon !== WP.GAUNTLET && ammo >= 0 && ammo < few)
      this.text(ctx, words.say(ammo ? t.lowAmmo : t.noAmmo), w / 2, h / 2 + 66 * s, 11 * s, '#ffb040', 'center');
    const since = time - this.wselT;
    // Everything below belongs to the row of weapons. A sign that should show at other times has
    // to be drawn above this return.
    if (since > choiceTime) return;
    ctx.globalAlpha = clamp((choiceTime - since) * 3);
    // A weapon's number is its index in the array, so the numbers are kept while the gaps are
    // dropped.
    const owned = me.weapons.flatMap((has, wp) => (has ? [wp] : []));
    owned.forEach((wp, at) => {
      // Centred whatever their count: three weapons stand at −38, 0 and 38 units from the middle.
      const x = w / 2 + (at - (owned.length - 1) / 2) * 38 * s;
      ctx.fillStyle = wp === this.wsel ? 'rgb(255 190 60 / 45%)' : 'rgb(0 0 0 / 45%)';
      ctx.fillRect(x - 17 * s, h - 90 * s, 34 * s, 26 * s);
      weaponIcon(ctx, wp, x, h - 79 * s, 26 * s);
      const ammo2 = me.ammo[wp]!;
      if (wp !== WP.GAUNTLET && ammo2 >= 0)
        this.text(ctx, `${ammo2}`, x, h - 68 * s, 8 * s, ammo2 ? '#fff' : '#ff4030', 'center');
    });
    this.text(ctx, words.say(WEAPONS[this.wsel]?.name ?? ''), w / 2, h - 100 * s, 13 * s, '#fff', 'center');
    ctx.globalAlpha = 1;
  }

  private drawNotices({ time, words, game, me, lesson }: HudState): void {
    const { ctx } = this;
    const { w, h, s, ox } = this.layout;
    // Long lines stay longer: up to 55 letters get 5, and 110 letters get 10. A negative result
    // means the line has run out.
    const leftOf = ({ text, t: at }: Notice) => Math.max(noticeTime, text.length / 11) - (time - at);
    this.notify = this.notify.filter((one) => leftOf(one) > 0);
    this.notify.forEach((one, row) => {
      // Fades over the last half second of its time.
      ctx.globalAlpha = clamp(leftOf(one) * 2);
      const y = (32 + row * 16) * s;
      if (one.speaker) this.drawTalk(one.speaker, one.text, y, s);
      else this.text(ctx, one.text, 8 * s, y, 10.5 * s, one.colour);
    });
    ctx.globalAlpha = 1;
    for (const [notice, y, size] of [
      [this.center, 0.31, 19],
      [this.big, 0.245, 26], // Below what five people have said.
    ] as const) {
      // Skips only this notice; leaving the method here would lose everything below.
      if (!notice || time - notice.t > 2.6) continue;
      ctx.globalAlpha = clamp((2.6 - (time - notice.t)) * 2);
      this.text(ctx, notice.text, w / 2, h * y, size * s, notice.colour, 'center', large);
      ctx.globalAlpha = 1;
    }
    if (game.isSuddenDeath && game.state === 'play')
      this.text(ctx, words.say(t.sudden), w / 2, 40 * s, 12 * s, '#ff5040', 'center');
    this.awards = this.awards.filter((one) => time - one.t < 2.5);
    // The four newest stand centred. Older ones wait unseen and run out all the same.
    this.awards.slice(-4).forEach(({ award }, at, all) => {
      const x = w / 2 + (at - (all.length - 1) / 2) * 64 * s;
      medalIcon(ctx, award, x, h * 0.39, 44 * s);
      this.text(ctx, words.say(awardNames[award]), x, h * 0.39 + 30 * s, 8 * s, '#ffe080', 'center');
    });
    if (lesson) {
      // Set before measuring, and equal to what the text is drawn with, or the dark strip would
      // not fit the words.
      ctx.font = `${13 * s}px ${small}`;
      const wide = ctx.measureText(lesson).width + 28 * s;
      ctx.fillStyle = 'rgb(20 8 4 / 72%)';
      ctx.fillRect(w / 2 - wide / 2, h - 138 * s, wide, 26 * s); // Above the weapons' names.
      this.text(ctx, lesson, w / 2, h - 125 * s, 13 * s, '#ffe0a0', 'center');
    }
    const { pickup } = this;
    if (pickup && time - pickup.t < 2.4) {
      ctx.globalAlpha = clamp((2.4 - (time - pickup.t)) * 2);
      this.text(ctx, pickup.text, ox + 8 * s, h - 62 * s, 12 * s, '#fff');
      ctx.globalAlpha = 1;
    }
    // Only for the player at this machine, never for somebody he watches, and only once he has
    // been dead for more than 1 of game time.
    if (me && !me.alive && me === game.local && game.time - me.deadTime > 1)
      this.text(ctx, words.say(t.fire), w / 2, h * 0.72, 12 * s, '#ffe0a0', 'center');
  }

  /** What people say is worth reading in a fight, too. */
  private drawTalk(speaker: string, text: string, y: number, s: number): void {
    const { ctx } = this;
    const size = 12.5 * s;
    ctx.font = `${size}px ${small}`;
    // Includes the colon and the space, so the message can start right behind the name in another
    // colour.
    const wide = ctx.measureText(`${speaker}: `).width;
    ctx.fillStyle = 'rgb(20 8 4 / 60%)';
    // Begins 4 units before the name and ends 4 behind the message.
    ctx.fillRect(4 * s, y - 8 * s, wide + ctx.measureText(text).width + 8 * s, 16 * s);
    this.text(ctx, `${speaker}:`, 8 * s, y, size, '#ffc860');
    this.text(ctx, text, 8 * s + wide, y, size, '#fff');
  }

  /** The two best, or the player and the best. */
  private drawScores({ game, me }: HudState): void {
    const { ctx } = this;
    const { w, h, s } = this.layout;
    // Boxes are 33 wide and set 35 apart, which leaves a gap of 2; the second ends 6 units from
    // the right edge.
    const box = (text: string, at: number, back: string, isMine: boolean) => {
      const x = w - (74 - at * 35) * s;
      ctx.fillStyle = back;
      ctx.fillRect(x, h - 66 * s, 33 * s, 20 * s);
      if (isMine) {
        ctx.strokeStyle = '#ffe080';
        ctx.lineWidth = 1.5 * s;
        ctx.strokeRect(x, h - 66 * s, 33 * s, 20 * s);
      }
      this.text(ctx, text, x + 16.5 * s, h - 55.5 * s, 16 * s, '#fff', 'center', large);
    };
    if (game.gametype === 'team') {
      box(`${game.teamScores.red}`, 0, 'rgb(170 20 10 / 60%)', me?.team === 'red');
      box(`${game.teamScores.blue}`, 1, 'rgb(20 50 170 / 60%)', me?.team === 'blue');
    } else {
      const [first, second] = standings(game);
      // A leader sees who follows him and anybody else sees himself. Without a player it is simply
      // the second, and with fewer players boxes are left out.
      const other = me && me !== first ? me : second;
      if (first) box(`${first.score}`, 0, 'rgb(90 70 20 / 60%)', first === me);
      if (other) box(`${other.score}`, 1, 'rgb(40 40 50 / 60%)', other === me);
    }
    const { timelimit, time } = game;
    // Counts down to 0 and stops there when there is a limit; without one it counts up from the
    // start.
    const left = timelimit > 0 ? Math.max(0, timelimit - time) : time;
    // The seconds are padded to two digits: 125 gives 2:05.
    const clock = `${Math.floor(left / 60)}:${`${Math.floor(left % 60)}`.padStart(2, '0')}`;
    this.text(ctx, clock, w / 2, 14 * s, 15 * s, left < 60 && timelimit > 0 ? '#ffb040' : '#e0e0d0', 'center', large);
  }

  private drawBoard({ game, words, me, map, gameName }: HudState): void {
    const { ctx } = this;
    const { w, s } = this.layout;
    // Taken off its object, so this works only as long as say does not rely on this.
    const say = words.say;
    ctx.fillStyle = 'rgb(8 6 10 / 72%)';
    const list =
      game.gametype === 'team'
        ? [...standings(game)].sort((one, other) => (one.team ?? '').localeCompare(other.team ?? '') * -1)
        : standings(game);
    const x = w / 2 - 250 * s;
    const y = 66 * s;
    const wide = 500 * s;
    const row = 25 * s;
    // Room for the title, one row for the labels, one for each player and a spare one below.
    ctx.fillRect(x, y - 34 * s, wide, (list.length + 2) * row + 34 * s);
    const title = gameName || say(arenaOf(map).name);
    this.text(ctx, title, w / 2, y - 16 * s, 20 * s, '#ffc040', 'center', large);
    // The rows below repeat these offsets as plain numbers, so a column has to be moved in both
    // places.
    const columns = [
      [t.name, 54],
      [t.frags, 270],
      [t.deaths, 342],
      [t.accuracy, 418],
      [t.ping, 480],
    ] as const;
    columns.forEach(([label, at], index) => {
      this.text(ctx, say(label), x + at * s, y + 8 * s, 9 * s, '#c0a878', index === 0 ? 'left' : 'right');
    });
    list.forEach((p, at) => {
      const cy = y + 8 * s + (at + 1) * row;
      if (p === me || p === game.local) {
        ctx.fillStyle = 'rgb(255 190 60 / 16%)';
        ctx.fillRect(x, cy - row / 2, wide, row);
      }
      if (p.team) {
        ctx.fillStyle = p.team === 'red' ? '#c02818' : '#2850c8';
        ctx.fillRect(x + 4 * s, cy - 8 * s, 5 * s, 16 * s);
      }
      const colour = p.alive || game.state === 'over' ? '#fff' : '#a09890';
      const shots = p.stats.shots.reduce((sum, one) => sum + one, 0);
      const hits = p.stats.hits.reduce((sum, one) => sum + one, 0);
      // The rank is asked for and not taken from the row, because sorting by team moves players
      // away from their places.
      this.text(ctx, `${rankOf(game, p).rank}`, x + 32 * s, cy, 12 * s, '#c0a878', 'center');
      this.text(ctx, p.name.slice(0, 22), x + 54 * s, cy, 13 * s, colour);
      this.text(ctx, `${p.score}`, x + 270 * s, cy, 15 * s, '#ffe080', 'right', large);
      this.text(ctx, `${p.deaths}`, x + 342 * s, cy, 12 * s, colour, 'right');
      this.text(
        ctx,
        `${shots ? Math.min(100, Math.round((100 * hits) / shots)) : 0}%`,
        x + 418 * s,
        cy,
        12 * s,
        colour,
        'right',
      );
      this.text(ctx, `${p.ping}`, x + 480 * s, cy, 12 * s, '#a0a098', 'right');
    });
  }
}
