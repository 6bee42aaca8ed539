import { Look } from '#kits/games/look.ts';
import { Missile } from '../flesh/modules.ts';
import * as Acts from '../play/acts.ts';
import type { Will } from '../play/play.ts';
import { type Action, actions } from '../screens/controls.ts';
import type { Person, State } from '../types.ts';
import type { UI } from '../ui.ts';

const stepTime = 1 / 60;
/** Screens that show more pictures than 125 a second get a step for every second one. */
const shortest = 1 / 126;

/** What the hand did while the button was down, or up. */
interface Moment {
  strike: boolean;
  hand: readonly [right: number, up: number];
}

/** Turns keys and mouse into deeds, and into steps of the game. */
export class Hands {
  private readonly ui: UI;
  private readonly look: Look<Action>;
  /** Seconds for which no step has been made yet, and what was wanted in them. */
  private owed = 0;
  private kept: Will | null = null;
  /** Since the last step, in order: where pictures are slow, a whole stroke lies between two of them. */
  private moments: Moment[] = [{ strike: false, hand: [0, 0] }];
  private isCrouching = false;
  private isWalking = false;

  constructor(ui: UI) {
    this.ui = ui;
    this.look = new Look(ui.input);
    const { input, stage } = ui;
    input.onPress((code) => {
      if (input.keys.strike.includes(code)) this.note(true);
    });
    const { signal } = stage.life;
    for (const kind of ['pointerup', 'pointermove', 'keyup'] as const)
      window.addEventListener(
        kind,
        (event) => {
          // Between the first button and the last one, browsers tell of buttons as movements.
          const isButton = !(event instanceof PointerEvent) || event.button >= 0;
          if (isButton && !input.isDown('strike')) this.note(false);
        },
        { signal },
      );
  }

  /** The button that strikes went down or up: what the hand did before belongs to the moment before. */
  private note(strike: boolean): void {
    const { ui, moments } = this;
    if (strike === moments.at(-1)!.strike || ui.screen !== 'play' || ui.panels.isOpen || !ui.play) return;
    this.follow(0);
    moments.push({ strike, hand: [0, 0] });
  }

  /** Turns the eyes, and notes where the hand went. */
  private follow(seconds: number): void {
    const { ui, look, moments } = this;
    const { input, settings, play } = ui;
    const { fight } = play!.S.player;
    const { strike, hand } = moments.at(-1)!;
    const isBusy = strike || input.isDown('guard');
    look.follow(seconds, {
      mouse: settings.values.mouse,
      invert: settings.values.invert,
      pace: isBusy && fight.mode === 'melee' ? 0.45 : fight.draw ? 0.6 : 1,
    });
    const { right, up } = look.take();
    ui.turn(right, up);
    moments[moments.length - 1] = { strike, hand: [hand[0] + right * 7, hand[1] + up * 7] };
  }

  /** Another body is played. */
  take({ crouch, walk }: Person['mv']): void {
    this.isCrouching = crouch;
    this.isWalking = walk;
  }

  /** The deeds that one key does at once. */
  commands(): void {
    const { ui } = this;
    const { input, play, screens } = ui;
    if (!play) return;
    const { S } = play;
    const { player } = S;
    if (input.take('save')) void ui.keeping.quickSave();
    if (input.take('load')) void ui.keeping.quickLoad();
    if (input.take('camera')) ui.mode = ui.mode === 'first' ? 'third' : 'first';
    if (input.take('crouch')) this.isCrouching = !this.isCrouching;
    if (input.take('walk')) this.isWalking = !this.isWalking;
    if (player.fight.down) {
      for (const action of Object.keys(actions) as Action[]) input.take(action);
      return;
    }
    if (input.take('kick')) play.kick();
    if (input.take('act')) this.act();
    if (input.take('carry')) {
      const offer = Acts.offerNow(play);
      if (offer?.kind === 'chair') {
        const chair = offer.what as State['chairs'][number];
        chair.pusher = 0;
        player.mv.pushing = chair.id;
      } else Acts.carry(play);
    }
    if (input.take('bandage')) Acts.bandage(play);
    if (input.take('torch')) Acts.toggleTorch(play);
    if (input.take('shield')) Acts.toggleShield(play);
    if (input.take('reload')) {
      if (player.fight.mode === 'crossbow' && !player.fight.loaded) Missile.press(player);
      else if (player.fight.shieldLoad > 0) player.fight.pulling = { t: 0 };
      else if (!Missile.pullOut(S, player, player.bag, play.events))
        play.toast(player.fight.mode === 'crossbow' ? 'Арбалет уже заряжен' : 'В вас ничего не торчит');
    }
    if (input.take('melee')) Acts.pickMode(play, ['melee']);
    if (input.take('bow')) Acts.pickMode(play, ['bow', 'crossbow']);
    if (input.take('crossbow')) Acts.pickMode(play, ['crossbow']);
    if (input.take('throw')) Acts.pickMode(play, ['javelin', 'taxe']);
    if (input.take('nextArm')) Acts.turnMode(play, 1);
    if (input.take('lastArm')) Acts.turnMode(play, -1);
    if (input.take('orders')) ui.toggleOrders(!ui.orders);
    if (input.take('bag')) screens.goods.bag();
    if (input.take('map')) screens.map();
    if (input.take('deeds')) screens.deeds();
  }

  private act(): void {
    const offer = Acts.offerNow(this.ui.play!);
    if (!offer) return;
    const left = Acts.doOffer(this.ui.play!, offer);
    if (left) this.ui.screens.open(left);
  }

  private will(seconds: number): Will {
    const { ui } = this;
    const { input, play } = ui;
    const { player } = play!.S;
    this.follow(seconds);
    this.note(input.isDown('strike'));
    player.mv.crouch = this.isCrouching;
    player.mv.walk = this.isWalking;
    return {
      fwd: input.axis('back', 'forward'),
      side: input.axis('left', 'right'),
      yaw: ui.yaw,
      pitch: ui.pitch,
      sprint: input.isDown('sprint'),
      jump: input.take('jump'),
      guard: input.wants('guard'),
      ...this.moments.at(-1)!,
    };
  }

  /** What was pressed and moved while no step was due is not lost. */
  private since(will: Will): Will {
    const { kept } = this;
    if (kept) {
      will.jump ||= kept.jump;
      will.guard ||= kept.guard;
    }
    this.kept = will;
    return will;
  }

  /** One step for each picture, as long as it is, so that nothing stutters; more when a picture took long. */
  step(seconds: number): void {
    this.owed = Math.min(0.1, this.owed + seconds);
    const will = this.since(this.will(seconds));
    if (this.owed < shortest) return;
    const { moments } = this;
    const last: Moment = { strike: moments.at(-1)!.strike, hand: [0, 0] };
    const parts = Math.max(moments.length, Math.round(this.owed / stepTime));
    for (let part = 0; part < parts; part++) {
      // The hand has moved once, however many steps a slow picture takes.
      this.ui.play!.step(this.owed / parts, Object.assign(will, moments[part] ?? last));
      will.jump = false;
    }
    this.moments = [last];
    this.owed = 0;
    this.kept = null;
  }
}
