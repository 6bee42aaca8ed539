// A doll with a key in her back against three who have none.

import { type Button, Contest } from '../../kit/arcade/contest.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { light, rectFill } from '../../kit/paint/tools.ts';
import { whole } from '../../kit/places/scenery.ts';
import type { Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';

/**
 * speed divides the length of each stance that nextFoe sets, so a higher one leaves less time to
 * react: a wind-up of 0.95 lasts about 1.19 seconds with 0.8 and 0.76 with 1.25. height is in the
 * costume's own pixels and is multiplied by scale to find the top of the head.
 */
interface Foe {
  name: string;
  costume: string;
  speed: number;
  health: number;
  scale: number;
  height: number;
}
/**
 * The position is the number of the bout. boutWon has words made for the first and the second
 * place and takes the last as the end of the contest, so a change of order or length needs a look
 * there too.
 */
const foes: readonly Foe[] = [
  { name: 'Кукла Люся', costume: 'doll', speed: 0.8, health: 3, scale: 1.7, height: 40 },
  { name: 'Жук с телевидения', costume: 'bug', speed: 1, health: 4, scale: 2, height: 36 },
  { name: 'Ниббет, лично', costume: 'nibbet', speed: 1.25, health: 5, scale: 1.8, height: 32 },
];
/**
 * From guard, hit or stun the foe goes on to wind or taunt. A wind-up ends in stun if it was
 * blocked and in guard if it landed, a taunt ends in guard, and ko has no way out but reset.
 */
type Stance = 'guard' | 'wind' | 'taunt' | 'hit' | 'stun' | 'ko';
const most = 3;

/**
 * Two sets of stances with countdowns make up the fight. press changes the player at once and
 * settles a punch on the spot; update lets time pass and calls nextFoe when the foe's stance has
 * run out, which is also when his blow lands. A finished bout starts a talk, during which pause
 * holds the fight still, and the talk ends in reset or in leaving.
 */
export class Boxing extends Contest {
  readonly hint =
    'Когда он замахнулся, закройся! Когда дразнится или у него звёздочки, бей! А просто так не бей, это невежливо!';
  bout = 0;
  foe: { state: Stance; t: number; health: number } = { state: 'guard', t: 1, health: 3 };
  player: { state: 'guard' | 'block' | 'punch' | 'hit'; t: number; health: number } = {
    state: 'guard',
    t: 0,
    health: most,
  };
  flash = 0;
  /**
   * Above zero it stops the foe and the player's blows. Small values run out by themselves; 99
   * marks a wait that only reset can end.
   */
  pause = 1;
  t = 0;
  private readonly won: (g: Game) => Script;
  constructor(g: Game, won: (g: Game) => Script) {
    super(g);
    this.won = won;
    this.reset();
  }
  /**
   * Begins the current bout afresh without touching bout itself. The losses are counted on the
   * game, not on this contest, so the weakened foe with one point of health also meets whoever
   * comes back later, and in every bout that follows.
   */
  private reset(): void {
    // Whoever has lost twice has a friend who has been at the other one's spring.
    const isWorn = (this.g.seen.boxLost ?? 0) >= 2;
    this.foe = { state: 'guard', t: 1.1, health: isWorn ? 1 : foes[this.bout]!.health };
    this.player = { state: 'guard', t: 0, health: most };
    this.pause = 0.6;
  }

  get buttons(): readonly Button[] {
    return [
      { id: 'punch', rect: [96, 182, 46, 15], text: 'Бить' },
      { id: 'block', rect: [146, 182, 72, 15], text: 'Закрыться' },
      { id: 'plimb', rect: [6, 182, 52, 15], text: 'Плимб!' },
      { id: 'exit', rect: [262, 182, 52, 15], text: 'Уйти' },
    ];
  }
  /**
   * Leaving and advice are tested before the pause, so they work at any time until the contest is
   * over. A block may cut a punch short or renew itself for another 0.55 seconds, but a new punch
   * has to wait until the last one's 0.3 seconds are up.
   */
  press(id: string): void {
    const { g, player, foe } = this;
    if (this.over) return;
    if (id === 'exit') this.leaveMode();
    else if (id === 'plimb') this.advise();
    else if (this.pause > 0 || player.state === 'hit') return;
    else if (id === 'block') Object.assign(player, { state: 'block', t: 0.55 });
    else if (player.state !== 'punch') {
      Object.assign(player, { state: 'punch', t: 0.3 });
      g.sfx('whoosh');
      // Only the foe's stance at the moment of the press counts. Any other stance costs him
      // nothing, yet the player still has to see the punch through.
      if (foe.state !== 'taunt' && foe.state !== 'stun') {
        g.sfx('thud');
        return;
      }
      foe.health--;
      this.flash = 0.2;
      g.sfx('punch');
      // The change to 'hit' closes the opening, so one taunt or one stun is worth a single point
      // however fast the button is pressed.
      if (foe.health > 0) Object.assign(foe, { state: 'hit', t: 0.45 });
      else {
        Object.assign(foe, { state: 'ko', t: 99 });
        this.boutWon();
      }
    }
  }

  update(dt: number): void {
    const { player, foe } = this;
    this.t += dt;
    this.flash = Math.max(0, this.flash - dt);
    if (this.over) return;
    // Runs before the pause is looked at, so Betty finishes her movement and is back in guard even
    // while the others talk.
    player.t -= dt;
    if (player.t <= 0) player.state = 'guard';
    if (this.pause > 0) {
      // Short pauses count down only when nobody is speaking. The bound of 50 keeps the 99 of a
      // finished bout from running out under the talk.
      if (!this.g.speech.length && this.pause < 50) this.pause = Math.max(0, this.pause - dt);
      return;
    }
    if (foe.state === 'ko') return;
    foe.t -= dt;
    if (foe.t <= 0) this.nextFoe();
  }
  nextFoe(): void {
    const { foe, player, g } = this;
    const { speed } = foes[this.bout]!;
    // One draw serves both uses: below 0.55 a wind-up follows, otherwise a taunt, and after a
    // taunt it sets the length of the guard. With 0.5 and speed 1 that guard lasts 0.9 + 0.3 = 1.2
    // seconds.
    const r = g.rng.next();
    const turn = (state: Stance, t: number) => Object.assign(foe, { state, t: t / speed });
    if (foe.state === 'hit' || foe.state === 'guard' || foe.state === 'stun') {
      if (r < 0.55) turn('wind', 0.95);
      else turn('taunt', 0.85);
    } else if (foe.state !== 'wind') turn('guard', 0.9 + 0.6 * r);
    else if (player.state === 'block') {
      // Reached when the wind-up has just run out, so the block must still be up at that instant.
      // Pressed more than 0.55 seconds earlier, it has already dropped and the blow lands.
      turn('stun', 1);
      g.sfx('clang');
    } else {
      player.health--;
      Object.assign(player, { state: 'hit', t: 0.5 });
      this.flash = 0.25;
      g.sfx('punch');
      if (player.health <= 0) this.boutLost();
      else turn('guard', 1.1);
    }
  }

  boutWon(): void {
    const { g } = this;
    g.sfx('bell');
    g.count('boxWins');
    this.pause = 99;
    // The generator below is an ordinary function with its own this, so the contest is kept in a
    // constant for it.
    const self = this as Boxing;
    g.run(
      function* (): Script {
        // The bout isn't counted up after the last foe, because paint goes on reading foes[bout]
        // and there is nothing behind the end of the list.
        if (self.bout === foes.length - 1) {
          g.sfx('cheer');
          yield self.say('nibbet', 'Стоп! Стоп. Я лежу. Лежачего не бьют, лежачему платят.');
          self.leaveMode(self.won);
          return;
        }
        yield self.say(
          'nibbet',
          self.bout === 0
            ? 'Первая готова! Следующий: жук! У него шесть рук, и он ими пользуется!'
            : 'Жук улетел! Ладно. Выйду сам. Ставлю на себя, против себя и за перерыв!',
        );
        // Raised only after the words, so the beaten foe stays on the floor while Nibbet talks.
        // reset must follow, as it takes the health from the new bout.
        self.bout++;
        self.reset();
      },
      { name: 'boxnext' },
    );
  }
  boutLost(): void {
    const { g } = this;
    g.sfx('bell');
    // Counted before the reset at the end of the talk, so the second loss already gives the next
    // try a foe with one point of health. The bout stays the same: a loss never sends the player
    // back to the first foe.
    g.count('boxLost');
    this.pause = 99;
    const contest = this as Boxing;
    g.run(
      function* (): Script {
        yield contest.say(
          'nibbet',
          'Раз, два, девять! Завод кончился! Заводите и ещё раз, публика уже купила семечки!',
        );
        if (g.seen.boxLost === 2)
          yield contest.say('plimb', 'Я ему подкрутил ключик! Чуть-чуть! В другую сторону! Теперь хватит одного раза!');
        contest.reset();
      },
      { name: 'boxlost' },
    );
  }
  autoplay(): void {
    const { foe, player } = this;
    if (this.g.busy || this.over || player.state !== 'guard') return;
    // Waits until less than 0.4 seconds of the wind-up are left, since a block lasts 0.55 and then
    // outlives it. Pressed at the start of a long wind-up it would drop too soon.
    if (foe.state === 'wind' && foe.t < 0.4) this.press('block');
    else if (foe.state === 'taunt' || foe.state === 'stun') this.press('punch');
  }

  protected paint(frame: Buf): void {
    const { g, foe, player, t } = this;
    const P = new Pen(frame);
    rectFill(frame, 0, 0, 320, 200, C.navy[1]);
    for (let seat = 0; seat < 46; seat++) {
      // Spreads the crowd without chance, so everyone keeps his seat from frame to frame: seat 10
      // gets 370 % 320 = 50 across and 62 + 2 * 11 = 84 down. Adding the seat to the time keeps
      // them from bobbing in step.
      const [x, y] = [(seat * 37) % 320, 62 + (seat % 4) * 11];
      P.part(P.ell(x, y - Math.abs(Math.sin(t * 4 + seat)) * 2, 6, 6), [C.rat, C.cream, C.teal, C.pink][seat % 4]!, {
        b: 1,
        hi: 0,
      });
      const up = Math.abs(Math.sin(t * 4 + seat)) * 2;
      for (const way of [-2, 1]) rectFill(frame, x + way, Math.round(y - 1 - up), 1, 2, C.grey[5]);
    }
    P.part(P.poly([30, 118, 290, 118, 320, 200, 0, 200]), C.sky, { b: 3, ol: 0 });
    // The three heights lie 14 apart, so the division gives 0, 1 and 2 as places in the list of
    // colours. Other heights would need another sum.
    for (const y of [84, 98, 112]) rectFill(frame, 0, y, 320, 2, [C.red[2], C.grey[5], C.blue[2]][(y - 84) / 14]!);
    for (const x of [18, 302]) P.part(P.rect(x - 4, 74, 8, 60), C.gold, { b: 2 });
    const { costume, scale, height, name } = foes[this.bout]!;
    // Subtracted from the foe's place at 214, so a negative value moves him to the right, away
    // from Betty: winding up he stands at 220.
    const lean = foe.state === 'wind' ? -6 : foe.state === 'hit' ? 7 : foe.state === 'taunt' ? Math.sin(t * 14) * 4 : 0;
    if (foe.state === 'ko') g.art.spr(frame, costume, { dir: 's', upside: true, blink: true }, scale, 214, 168);
    else
      g.art.spr(
        frame,
        costume,
        {
          dir: foe.state === 'taunt' ? 's' : 'w',
          talk: foe.state === 'taunt',
          blink: foe.state === 'stun',
          act: foe.state === 'wind' ? 'reach' : '',
        },
        scale,
        214 - lean,
        164,
      );
    // The sign sits above the head whatever the size: for the first doll 150 - 40 * 1.7 = 82.
    if (foe.state === 'wind') bigText(frame, '!', 214, 150 - height * scale, 2, C.red[3], C.yellow[4]);
    if (foe.state === 'stun')
      for (let star = 0; star < 3; star++)
        P.part(P.ell(214 + Math.cos(t * 5 + star * 2.1) * 16, 86 + Math.sin(t * 5 + star * 2.1) * 4, 2, 2), C.yellow, {
          b: 4,
          ol: 0,
        });
    const hit = player.state === 'hit' ? -9 : player.state === 'punch' ? 22 : 0;
    g.art.spr(
      frame,
      'betty',
      { dir: 'e', act: player.state === 'punch' ? 'punch' : '', blink: player.state === 'hit' },
      1.9,
      110 + hit,
      172,
    );
    if (player.state === 'block') P.part(P.ell(128, 132, 9, 13), C.red, { b: 3 });
    font.draw(frame, 'Бетти', 10, 8, C.pink[4]);
    font.draw(frame, name, 310 - font.measure(name), 8, C.sky[4]);
    for (let at = 0; at < player.health; at++) rectFill(frame, 10 + at * 12, 20, 9, 5, C.red[3]);
    // Drawn from the right edge inwards, so that he, like Betty on the left, loses the mark
    // nearest the middle first.
    for (let at = 0; at < foe.health; at++) rectFill(frame, 301 - at * 12, 20, 9, 5, C.sky[3]);
    // Comes last so that it brightens the finished picture, marks and names included. softFlash
    // lowers the strength from 2 to 0.5.
    if (this.flash > 0) light(frame, whole(frame), g.softFlash ? 0.5 : 2);
  }
}
