import { type Button, Controls, mm } from '#lib/touch-controls.ts';
import { hasAmmo } from '../rules/player.ts';
import type { Command, WeaponId } from '../rules/records.ts';
import { WEAPON_ORDER, WEAPONS } from '../rules/tables.ts';
import { t } from '../texts/texts.ts';
import { tall } from '../view/hud.ts';
import type { TouchLayer, UI } from './ui.ts';

/** Buttons, sticks and taps for those who play with their fingers; only the game's own page has them. */
export class Touch implements TouchLayer {
  readonly ui: UI;
  readonly tc: Controls;
  readonly pause: Button;
  readonly weapon: Button;
  private readonly fire: Button;
  private readonly jump: Button;
  private readonly shovel: Button;
  private readonly stick: ReturnType<Controls['stick']>;
  private readonly area: ReturnType<Controls['look']>;
  private readonly listening = new AbortController();
  private size = '';

  constructor(ui: UI) {
    this.ui = ui;
    const tc = new Controls({ parent: document.body, cls: 'stj98-touch' });
    this.tc = tc;
    this.area = tc.look({ zone: { x: 0.36, w: 0.64 } });
    this.stick = tc.stick({ place: { side: 'left', x: 19, y: 20 }, radiusMm: 12 });
    this.fire = tc.button({ label: '✸', sizeMm: 17, look: true, place: { side: 'right', x: 17, y: 22 } });
    this.jump = tc.button({ label: '↥', sizeMm: 12 });
    this.shovel = tc.button({ label: '♠', sizeMm: 12 });
    this.pause = tc.button({ label: '❚❚', sizeMm: 9, onTap: () => ui.openMenu('pause') });
    this.weapon = tc.button({ label: '⇅', sizeMm: 9, onTap: () => this.weaponList() });
    const { signal } = this.listening;
    ui.stage.element.addEventListener('pointerdown', (event) => this.tap(event), { signal });
    // The back key of a telephone leaves the page, unless there is something here to go back from.
    history.pushState({ stoutjack: true }, '');
    const goBack = () => {
      if (this.back()) history.pushState({ stoutjack: true }, '');
      else history.back();
    };
    window.addEventListener('popstate', goBack, { signal });
    this.follow();
  }

  /** Whoever touches the picture gets the controls. */
  static offer(ui: UI): void {
    const attach = () => {
      if (ui.touch || ui.failed || ui.stage.life.ended) return;
      const layer = new Touch(ui);
      ui.playBy(layer);
      ui.input.unlockPointer();
      const { say } = ui.words;
      const lines = t.hints.map((line) => say(line));
      if (ui.options.values.hinted) return;
      ui.options.change({ hinted: true });
      layer.tc.showHint(say(t.hintTitle), lines, say(t.gotIt));
    };
    if (matchMedia('(pointer: coarse)').matches) attach();
    const { signal } = ui.stage.life;
    const heard = ({ pointerType }: PointerEvent) => {
      if (pointerType === 'touch') attach();
      else if (pointerType === 'mouse' && ui.touch) {
        ui.touch.destroy();
        ui.playBy(undefined);
        if (ui.state === 'play' && !ui.menu.menu && !ui.panels.isOpen) ui.input.lockPointer();
      }
    };
    window.addEventListener('pointerdown', heard, { signal, capture: true });
  }

  /** In each frame: controls lie there only while there is something to control. */
  follow(): void {
    const { ui, tc } = this;
    const isPlaying = ui.state === 'play' && !ui.menu.menu && !ui.debug.isOpen && !ui.panels.isOpen;
    if (tc.visible !== isPlaying || tc.layer.hidden !== !(isPlaying && !tc.userHidden)) tc.show(isPlaying);
    const { left } = ui.options.values;
    const size = `${innerWidth} ${innerHeight} ${left}`;
    if (size === this.size) return;
    this.size = size;
    tc.prefs.left = left;
    this.area.zone = { x: left ? 0 : 0.36, w: 0.64 };
    const top = innerHeight / mm(1) - 8;
    // On a telephone held upright there is no room beside the stick: they stand above the fire button.
    const isUpright = innerWidth / mm(1) < 80;
    this.jump.place = isUpright ? { side: 'right', x: 10, y: 40 } : { side: 'right', x: 33, y: 13 };
    this.shovel.place = isUpright ? { side: 'right', x: 25, y: 38 } : { side: 'right', x: 31, y: 30 };
    this.pause.place = { side: 'left', x: 8, y: top };
    this.weapon.place = { side: 'right', x: 8, y: top };
    tc.layout();
  }

  command(): Partial<Command> {
    const { stick, tc, ui } = this;
    const { dx, dy } = tc.takeLook(this.area);
    const { mouse, invert } = ui.options.values;
    const pace = 0.012 + mouse * 0.005;
    return {
      fwd: -stick.y,
      strafe: stick.x,
      jump: this.jump.down,
      fire: this.fire.down,
      alt: this.shovel.down,
      turn: -dx * pace,
      look: -dy * pace * (invert ? -1 : 1),
    };
  }

  /** How far the HUD keeps clear of both edges: each button counts on the side on which it stands. */
  measureInsets(): { left: number; right: number } {
    const root = this.ui.stage.root.getBoundingClientRect();
    if (!root.height) return { left: 10, right: 10 };
    const k = tall / root.height;
    const isLeft = this.tc.prefs.left;
    const inset = ({ el, shown }: Button, isAtLeft: boolean) => {
      const box = el.getBoundingClientRect();
      if (!shown || !box.width) return 10;
      return (isAtLeft ? Math.max(box.right, 0) - root.left : root.right - Math.min(box.left, root.right)) * k;
    };
    const [pause, weapon] = [inset(this.pause, !isLeft), inset(this.weapon, isLeft)];
    return isLeft ? { left: weapon, right: pause } : { left: pause, right: weapon };
  }

  weaponList(): void {
    const { ui } = this;
    const { game } = ui;
    if (!game) return;
    const options = WEAPON_ORDER.filter((id) => game.player.weapons.has(id)).map((id) => {
      const { name, ammo } = WEAPONS[id];
      const left = ammo ? ` · ${Math.floor(game.player.ammo[ammo])}` : '';
      return { value: id, label: ui.words.say(name).toUpperCase() + left, disabled: !hasAmmo(game, id) };
    });
    this.tc.choose(options, (id) => {
      ui.chooseWeapon(id as WeaponId);
    });
  }

  tap(event: PointerEvent): void {
    const { ui } = this;
    if (ui.panels.isOpen || !(event.target instanceof HTMLCanvasElement)) return;
    ui.audio.wake();
    const { x, y } = ui.stage.pointOf(event, ui.width, tall);
    if (ui.debug.isOpen) {
      ui.debug.menu.move(x, y);
      ui.debug.debugClick(x, y);
    } else if (ui.menu.menu) {
      ui.menu.move(x, y);
      ui.menu.click(x, y);
    } else ui.goOn();
  }

  /** Whether there was something to go back from. */
  back(): boolean {
    const { ui, tc } = this;
    const { menu } = ui.menu;
    if (tc.closeBox()) return true;
    if (ui.panels.isOpen) ui.panels.stepBack();
    else if (ui.debug.isOpen) ui.debug.closeDebug();
    else if (menu?.id === 'main') {
      const quit = menu.lines.findIndex(({ label }) => label === t.quit);
      if (quit < 0) return false;
      if (menu.chosen === quit) menu.lines[quit]!.act!();
      else menu.chosen = quit;
    } else if (menu) ui.menuKey('Escape');
    else if (ui.state === 'play' || ui.state === 'dead') ui.openMenu('pause');
    else if (ui.state === 'stats') ui.goOn();
    else if (ui.state === 'victory') ui.toTitle();
    return true;
  }

  destroy(): void {
    this.listening.abort();
    this.tc.destroy();
  }
}
