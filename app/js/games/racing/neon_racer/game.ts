import './duskrun.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { Speech } from '#kits/games/speech.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { escape } from '#lib/escape.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { Pages } from '../kit/pages.ts';
import { SharedRecord } from '../kit/record.ts';
import { caption, careerPage, garagePage, mainPage, type Quick, quickPage, resultTable } from './pages.ts';
import { adviceOn, hairpinAdvice, isBeforeHairpin } from './rules/advice.ts';
import { type Career, career, enterResult, isOpenRace, mayStart, nextRace, readCareer } from './rules/career.ts';
import { carOf, noUpgrades, paints, type UpgradeName, upgradePrice } from './rules/cars.ts';
import { districts } from './rules/districts.ts';
import { steerByKeys } from './rules/hands.ts';
import { people, personOf } from './rules/people.ts';
import { Physics, resolveVehicleCollision } from './rules/physics.ts';
import { botStyle, Pilot } from './rules/pilot.ts';
import { Race, type RaceEvent, type RacePlan } from './rules/race.ts';
import { remarks, Turns } from './rules/remarks.ts';
import { Track, trackOf } from './rules/track.ts';
import { TrafficManager, TrafficVehicle } from './rules/traffic.ts';
import { Sound } from './sound.ts';
import { type CarShape, Geometry } from './view/geometry.ts';
import { drawHud, type Notes } from './view/hud.ts';
import { Renderer } from './view/renderer.ts';
import { type CameraName, cameras, Show, type Shown } from './view/show.ts';

type Action = 'gas' | 'brake' | 'left' | 'right' | 'drift' | 'nitro' | 'camera';
type Mode = 'menu' | 'play' | 'over';

const words = new Words();
/** The street racer: menus, races, and one voice over all of them. */
export class Game {
  mode: Mode = 'menu';
  race: Race | undefined;
  readonly stage: Stage;
  readonly overlay = make('div', 'nr-overlay');
  private readonly record = new SharedRecord('orvane_neon_racer_career', readCareer);
  private readonly input: Input<Action>;
  private readonly panels: Panels;
  private readonly pages: Pages;
  private readonly show3d: Show;
  private readonly sound = new Sound();
  private readonly speech = new Speech();
  private readonly steps = new Steps(60);
  private readonly between = new Between<'x' | 'y' | 'z' | 'yaw'>(['x', 'y', 'z', 'yaw'], {
    angles: ['yaw'],
    jump: 12,
  });
  private readonly settings = new Settings('neon_racer', {
    sound: 7,
    music: 5,
    voice: true,
    hands: true,
    camera: 'chase' as string,
  });
  private quick: Quick = { district: 1, course: 0, isReversed: false, isWet: true, rivals: 3 };
  /** The race of the career that is next or on; none in a quick race. */
  private chosen: number | undefined;
  private plan: RacePlan | undefined;
  private shown: Shown[] = [];
  private looked = 'volna';
  private alone: Shown | undefined;
  radio = { line: '', left: 0 };
  private flash = { line: '', left: 0 };
  private readonly said = new Map<string, number>();
  private readonly turns = new Turns();
  private sinceEnd = 0;
  /** What the race of the career has brought, from the moment when the line is crossed. */
  private result = { earned: 0, isNew: false };
  private isHushed = false;
  private page: () => void = () => this.showMenu();

  constructor(root: HTMLElement, host?: Host) {
    const quality = isSlowMachine() ? { quality: 0.5, widest: 420 } : { widest: 1600 };
    const stage = (this.stage = new Stage(root, { className: 'duskrun', words, ...quality }, host));
    const { life } = stage;
    this.input = new Input<Action>(stage, {
      actions: {
        gas: 'Газ',
        brake: 'Тормоз',
        left: 'Влево',
        right: 'Вправо',
        drift: 'Дрифт',
        nitro: 'Нитро',
        camera: 'Камера',
      },
      keys: {
        gas: ['ArrowUp', 'KeyW', 'Pad7'],
        brake: ['ArrowDown', 'KeyS', 'Pad6'],
        left: ['ArrowLeft', 'KeyA', 'PadLeft'],
        right: ['ArrowRight', 'KeyD', 'PadRight'],
        drift: ['Space', 'Pad0'],
        nitro: ['ShiftLeft', 'ShiftRight', 'Pad1'],
        camera: ['KeyC', 'Pad3'],
      },
      store: 'orvane_neon_racer_keys',
      most: 3,
    });
    this.show3d = new Show(stage.view);
    life.onEnd(() => this.show3d.destroy());
    void stage.hud;
    stage.element.append(this.overlay);
    this.pages = new Pages(stage, this.overlay, {
      choose: (button) => this.choose(button),
      leave: (code) => void this.press(code),
    });
    this.panels = new Panels(stage, {
      input: this.input,
      look: { back: '#0a0b18f2', title: '#ff5fc0', chosen: '#ff2f9a', light: '#3ce8ff', text: '#e8ecf8' },
      help: () => ({
        title: 'Как ехать',
        body: '↑ / W — газ. ← → / A D — руль. ↓ / S — тормоз.\nSpace — дрифт: держи в повороте вместе с рулём. Он наполняет бутылку, а без газа ещё и тормозит.\nShift — нитро: бутылка на прямой.\nБлизко к встречному, вплотную за чужой спиной: бутылка тоже полнеет.\nC — камера. Esc — пауза.',
        actions: [
          { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
          { label: 'Понятно', act: () => {} },
        ],
      }),
    });
    this.input.onPress((code) => this.press(code), { repeats: true });
    stage.onRest(() => this.hush());
    life.onEnd(() => {
      this.sound.destroy();
      this.speech.destroy();
    });
    this.applySound();
    this.prepare();
    this.showTitle();
    stage.frames((seconds) => this.frame(seconds));
  }

  get career(): Career {
    return this.record.current;
  }
  /** For those who ask whether somebody plays. */
  get state(): string {
    return this.mode;
  }
  get isPlaying(): boolean {
    return this.mode === 'play' && !!this.race && this.race.clock > 0 && !this.race.isOver;
  }
  mayClose(): boolean {
    return this.panels.mayClose(this.isPlaying);
  }

  // ── Menus ──

  /** The menu box. `action` is done by its button, `menu` leads to the main menu. */
  show(title: string, subtitle: string, label: string, action: string, more = ''): void {
    this.overlay.className = 'nr-overlay';
    this.pages.show(`
      <div class="nr-box">
        <small>${caption}</small>
        <h1>${escape(title)}</h1>
        <p>${escape(subtitle)}</p>
        ${more}
        <button type="button" data-action="${escape(action)}" data-main>${escape(label)} ▸</button>
        <button type="button" class="nr-back" data-action="menu">MAIN MENU <small>в меню</small></button>
        <p class="nr-hint">↑ / W — газ · ← → / A D — руль<br>↓ / S — тормоз · Space — дрифт · Shift — нитро · C — камера</p>
      </div>`);
  }

  private showTitle(): void {
    const race = nextRace(this.career);
    this.show('DUSKRUN', 'Город не спит. Ты едешь, я говорю. Так и живём.', career[race]!.title, 'next');
  }

  private leaveRace(): void {
    this.mode = 'menu';
    this.race = undefined;
    this.clearHud();
    this.prepare();
    this.sound.menu();
  }

  private turnTo(page: () => string): void {
    const show = () => {
      if (this.mode !== 'menu') this.leaveRace();
      this.overlay.className = 'nr-overlay is-wide';
      this.pages.show(page());
    };
    this.page = show;
    show();
  }

  private showMenu(): void {
    this.turnTo(() => mainPage(this.career, this.stage.host.onExit !== undefined));
  }

  private showGarage(car = this.career.car): void {
    this.looked = car;
    this.turnTo(() => garagePage(this.career, this.looked));
    this.prepare();
  }

  /** What the radio says before a race, and who waits there. */
  private announce(race: number): void {
    this.chosen = race;
    const night = career[race]!;
    this.plan = night;
    const { name } = districts[night.district]!;
    const boss = personOf(night.rivals[0]!);
    const facts = `${name} · ${night.isWet ? 'дождь' : 'сухо'} · ${night.laps} круга · $${night.prize}. ${boss.name}: ${boss.told}`;
    const more = `<p class="nr-facts">${escape(facts)}</p>`;
    if (!mayStart(night, this.career.car)) {
      const rank = night.allows[0];
      const isWeak = this.career.owned.every((id) => !mayStart(night, id));
      const line = isWeak
        ? `Сюда не пускают с такими номерами. Тебе нужна машина не младше, чем «${carOfRank(rank)}».`
        : 'Эта машина сюда не ходит. В гараже у тебя есть другая.';
      this.show(night.title, line, 'В гараж', 'garage', more);
      return;
    }
    this.show(night.title, night.intro, 'Поехали', 'start', more);
    this.speak(night.intro);
  }

  private choose({ dataset }: HTMLButtonElement): void {
    this.sound.card.play('pick');
    this.speech.hush();
    this.actions[dataset.action ?? '']?.(dataset);
  }

  private readonly actions: Readonly<Record<string, (data: DOMStringMap) => void>> = {
    menu: () => this.showMenu(),
    next: () => this.announce(nextRace(this.career)),
    career: () => this.turnTo(() => careerPage(this.career)),
    race: ({ race }) => {
      if (isOpenRace(this.career, Number(race))) this.announce(Number(race));
    },
    start: () => this.start(this.plan!),
    garage: () => this.showGarage(),
    quick: () => this.turnTo(() => quickPage(this.quick)),
    options: () => this.options(),
    help: () => void this.panels.help(),
    exit: () => this.stage.host.onExit?.(),
    look: ({ car }) => this.showGarage(car),
    take: () => {
      this.career.car = this.looked;
      this.keep();
      this.showGarage(this.looked);
    },
    buy: () => this.buy(),
    upgrade: ({ upgrade }) => this.upgrade(upgrade as UpgradeName),
    paint: ({ paint }) => {
      const { career } = this;
      const chosen = Number(paint);
      career.paint[this.looked] = career.paint[this.looked] === chosen ? -1 : chosen;
      this.keep();
      this.refresh(`[data-paint="${paint}"]`);
    },
    go: () => {
      const { district, course, isReversed, isWet, rivals } = this.quick;
      this.chosen = undefined;
      const rank = carOf(this.career.car).rank;
      const near = people.slice(Math.min(rank, 3), Math.min(rank, 3) + rivals).map(({ id }) => id);
      this.start({
        district,
        course,
        isReversed,
        isWet,
        laps: 2,
        rivals: near,
        traffic: 10,
        pace: 0.77 + rank * 0.008,
      });
    },
    'turn-district': () =>
      this.turnQuick({ district: (this.quick.district + 1) % districts.length, course: 0 }, 'district'),
    'turn-course': () => this.turnQuick({ course: (this.quick.course + 1) % 3 }, 'course'),
    'turn-way': () => this.turnQuick({ isReversed: !this.quick.isReversed }, 'way'),
    'turn-rain': () => this.turnQuick({ isWet: !this.quick.isWet }, 'rain'),
    'turn-rivals': () => this.turnQuick({ rivals: (this.quick.rivals + 1) % 6 }, 'rivals'),
  };

  /** The same page again, with the same button lit. */
  private refresh(lit: string): void {
    this.page();
    this.prepare();
    this.overlay.querySelector<HTMLElement>(lit)?.focus({ preventScroll: true });
  }

  private turnQuick(change: Partial<Quick>, row: string): void {
    this.quick = { ...this.quick, ...change };
    this.refresh(`[data-action="turn-${row}"]`);
  }

  private buy(): void {
    const { career, looked } = this;
    const { price } = carOf(looked);
    if (career.owned.includes(looked) || career.money < price) return;
    career.money -= price;
    career.owned.push(looked);
    career.car = looked;
    career.upgrades[looked] = noUpgrades();
    career.paint[looked] = -1;
    this.sound.card.play('buy');
    this.keep();
    this.showGarage(looked);
  }

  private upgrade(name: UpgradeName): void {
    const { career, looked } = this;
    const levels = (career.upgrades[looked] ??= noUpgrades());
    const price = upgradePrice(levels[name]);
    if (levels[name] >= 3 || career.money < price) return;
    career.money -= price;
    levels[name]++;
    this.sound.card.play('buy');
    this.keep();
    // Whoever has spent his last money stays among the parts, and is not led back to the top of the page.
    const isLast = levels[name] >= 3 || career.money < upgradePrice(levels[name]);
    this.refresh(isLast ? '[data-upgrade]:not(:disabled), [data-paint]' : `[data-upgrade="${name}"]`);
  }

  private keep(): void {
    if (this.record.keep()) return;
    // In a moment: the page is drawn anew first, and would take the keyboard away from the message.
    const line = 'Город не запомнил: для записи нет места. Прежняя запись цела.';
    queueMicrotask(() => void this.panels.message(line));
  }

  private options(): void {
    const { level, flag } = settingRows(this.settings, () => this.applySound());
    this.panels.options('Настройки', [
      level('sound', 'Улица'),
      level('music', 'Музыка'),
      flag('voice', 'Голос радио'),
      flag('hands', 'Помощь рулю'),
    ]);
  }

  private applySound(): void {
    const { sound, music, voice } = this.settings.values;
    this.sound.setVolumes(sound, music);
    this.speech.isMuted = !voice;
  }

  // ── A race ──

  private shapeOf(id: string, isPlayer: boolean): CarShape {
    const model = carOf(id);
    const [, color] = paints[isPlayer ? (this.career.paint[id] ?? -1) : -1] ?? [];
    return color ? { ...model, color } : model;
  }

  /** What stands behind the menus: the car that one looks at. */
  private prepare(): void {
    const district = this.plan?.district ?? career[nextRace(this.career)]!.district;
    const track = trackOf(district, 0);
    const id = this.looked;
    const car = new Physics(carOf(id), track);
    car.put(46, -1);
    this.alone = { car, shape: this.shapeOf(id, true) };
  }

  start(plan: RacePlan): void {
    const { car, upgrades } = this.career;
    this.plan = plan;
    const race = (this.race = new Race(plan, car, Math.random, upgrades[car]));
    this.shown = race.entrants.map((entrant, at) => ({
      car: entrant.car,
      shape: this.shapeOf(entrant.car.model.id, at === 0),
    }));
    this.mode = 'play';
    this.sinceEnd = 0;
    this.said.clear();
    this.radio.left = this.flash.left = 0;
    this.steps.reset();
    this.input.release();
    this.pages.show('');
    this.sound.start(race);
    if (this.chosen === 0)
      this.tune('Газ. Стрелки смотрят, куда уходит улица. Руль туда же: газ поворачивать не умеет.');
  }

  /** Motors are silent behind another window, and behind each panel of a race: the pause, the page of help. */
  private hush(): void {
    const isHushed = !this.stage.isActive || (this.mode === 'play' && this.panels.isOpen);
    if (isHushed !== this.isHushed) this.sound.card.rest(isHushed);
    this.isHushed = isHushed;
  }

  private frame(seconds: number): void {
    const { race, panels } = this;
    this.hush();
    const passes = panels.isOpen ? 0 : seconds;
    if (!race || this.mode === 'menu') {
      const shift = this.overlay.classList.contains('is-wide') ? -1.7 : 1.9;
      this.show3d.alone(this.alone!.car.track, this.alone!, seconds, shift);
      return;
    }
    const moving = [...race.entrants.map(({ car }) => car), ...race.traffic.vehicles];
    for (let due = passes > 0 ? this.steps.due(passes) : 0; due > 0; due--) {
      this.between.remember(moving);
      this.steer(race);
      race.step(this.steps.length);
      for (const event of race.events) this.hear(race, event);
      this.teach(race);
    }
    this.radio.left -= passes;
    this.flash.left -= passes;
    this.between.show(moving, this.steps.share, () => this.draw(race, passes));
    if (passes > 0) this.sound.follow(race);
    if (race.isOver && this.mode === 'play') {
      this.sinceEnd += passes;
      if (this.sinceEnd > 2.2) this.finish(race);
    }
  }

  private draw(race: Race, seconds: number): void {
    const { stage, radio, flash, settings } = this;
    const camera = cameras.find((name) => name === settings.values.camera) ?? 'chase';
    const { share, length } = this.steps;
    this.show3d.race(race, this.shown, seconds, camera, race.clock - (1 - share) * length);
    const notes: Notes = { radio: radio.left > 0 ? radio.line : '', flash: flash.line, flashShare: flash.left };
    if (this.mode === 'play') drawHud(stage.hud.getContext('2d')!, race, notes, stage);
  }

  private clearHud(): void {
    const { hud } = this.stage;
    const pen = hud.getContext('2d')!;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.clearRect(0, 0, hud.width, hud.height);
  }

  private steer(race: Race): void {
    const { input } = this;
    const stick = input.sticks[0] ?? 0;
    const keys = Number(input.isDown('right')) - Number(input.isDown('left'));
    if (input.take('camera')) {
      const at = cameras.indexOf(this.settings.values.camera as CameraName);
      this.settings.change({ camera: cameras[(at + 1) % cameras.length]! });
    }
    const isStick = !keys && Math.abs(stick) > 0.12;
    const { car } = race.player;
    const asked = {
      throttle: input.isDown('gas') ? 1 : 0,
      brake: input.isDown('brake') ? 1 : 0,
      steer: isStick ? stick : keys,
      drift: input.isDown('drift'),
      nitro: input.isDown('nitro'),
    };
    // A stick is fine enough by itself, except where one is told to hold it and wait.
    const isHelped = this.settings.values.hands && (!isStick || (asked.drift && !asked.throttle));
    race.player.controls = isHelped ? { ...asked, steer: steerByKeys(car, asked.steer, asked) } : asked;
  }

  /** A line of the radio, while one drives. */
  private tune(line: string, seconds = 5): void {
    this.radio = { line, left: seconds };
    this.speak(line);
  }
  private speak(line: string): void {
    this.speech.say(line.replace('Space', 'пробел').replace('Shift', 'шифт'), {
      key: 'duskrun',
      sex: 'woman',
      pitch: 0.8,
      pace: 0.92,
      volume: 0.8,
    });
  }

  private hear(race: Race, event: RaceEvent): void {
    this.sound.tell(race, event);
    const { kind } = event;
    if (kind === 'finish') this.enter(race);
    // Behind the line nobody races: who rolls past there is not ahead, and no remark talks over the result.
    else if (race.isOver) return;
    const flashes: Partial<Record<RaceEvent['kind'], string>> = {
      miss: 'ВПРИТИРКУ  + НИТРО',
      secret: 'ДВОР',
      freed: 'СНАЧАЛА РУЛЬ, ПОТОМ ГАЗ',
      lap: 'ПОСЛЕДНИЙ КРУГ',
      finish: `ФИНИШ · ${race.position}`,
    };
    if (flashes[kind]) this.flash = { line: flashes[kind], left: 1.4 };
    // In the last race the voice sits in the car ahead, and is silent.
    if (race.plan.rivals.includes('ona')) return;
    const lines = 'id' in event ? personOf(event.id)[event.kind] : remarks[kind];
    const last = this.said.get(kind);
    if (
      !lines ||
      this.radio.left > -3 ||
      (last !== undefined && race.clock - last < ('id' in event ? 12 : 40)) ||
      (kind === 'wall' && 'force' in event && event.force < 6)
    )
      return;
    this.said.set(kind, race.clock);
    const line = this.turns.take('id' in event ? `${event.id} ${kind}` : kind, lines);
    if (line) this.tune(line, 4);
  }

  /** Before a hairpin the radio says what helps: in the first lap always, then until it has helped once. */
  private teach({ track, player, clock, isOver }: Race): void {
    if (isOver || clock < 4 || (player.drifted > 25 && player.lap > 0) || !isBeforeHairpin(player.car)) return;
    const round = `hairpin ${player.lap}`;
    if (this.said.has(round)) return;
    this.said.set(round, clock);
    const way = track.bendAt(track.hairpin! + 10) > 0 ? 'вправо' : 'влево';
    this.flash = { line: `ШПИЛЬКА:  БЕЗ ГАЗА,  ${way.toUpperCase()} + SPACE`, left: 4 };
    this.tune(hairpinAdvice(way), 6);
  }

  /** Counts at the line: whoever leaves before the table is shown keeps what he has won. */
  private enter({ position, player }: Race): void {
    if (this.chosen === undefined) return;
    const before = nextRace(this.career);
    const earned = enterResult(this.career, this.chosen, position, player.finished!);
    this.result = { earned, isNew: nextRace(this.career) !== before };
    this.keep();
  }

  private finish(race: Race): void {
    this.mode = 'over';
    this.clearHud();
    this.sound.quiet();
    const { position, player } = race;
    const table = resultTable(race);
    if (this.chosen === undefined) {
      this.show(
        position === 1 ? 'Ты первый' : `Ты ${ordinal(position)}`,
        'Никто не платит. Никто не спрашивает. Хорошая ночь.',
        'Ещё раз',
        'start',
        table,
      );
      return;
    }
    const { earned, isNew } = this.result;
    const sum = `${table}<p class="nr-facts">+ $${earned}. Всего: $${this.career.money}</p>`;
    if (position === 1) {
      const { won } = career[this.chosen]!;
      const isLast = this.chosen === career.length - 1;
      const label = isLast ? 'Домой' : isNew ? 'Дальше' : 'Ещё раз';
      const action = isLast ? 'menu' : isNew ? 'next' : 'start';
      this.show(isLast ? 'Утро' : 'Ты первый', won, label, action, isLast ? sum + this.sixNights() : sum);
      if (isLast) this.overlay.classList.add('is-dawn');
      this.speak(won);
      return;
    }
    const behind = player.finished! - race.results[0]!.time;
    const corners = race.track.sharpMetres * race.plan.laps;
    const advice = adviceOn(player, { ...race.plan, corners }, behind);
    this.show(`Ты ${ordinal(position)}`, advice, 'Ещё раз', 'start', sum);
  }

  /** What is left of the career when it gets light. */
  private sixNights(): string {
    const { times, owned } = this.career;
    const all = Math.round(times.reduce((sum, time) => sum + time, 0) / 60);
    return `<p class="nr-facts">${escape(`Шесть ночей: ${all} мин лучшими заездами. Машин в гараже: ${owned.length}. Кофе: ноль.`)}</p>`;
  }

  // ── Keys ──

  private press(code: string): boolean {
    const { panels, input, mode } = this;
    if (panels.isOpen || input.isHelp(code)) return false;
    if (mode !== 'play') {
      if (!input.isPause(code) && code !== 'Pad1') return this.pages.press(code);
      this.showMenu();
      return true;
    }
    if (!input.isPause(code)) return false;
    this.pause();
    return true;
  }

  private pause(): void {
    const { panels } = this;
    panels.open({
      title: 'Пауза. Город подождёт',
      actions: [
        { label: 'Дальше', act: () => {} },
        { label: 'Сначала', act: () => this.start(this.plan!) },
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Как ехать', stays: true, act: () => void panels.help() },
        {
          label: 'В меню',
          stays: true,
          act: () =>
            void panels.leave(this.isPlaying, () => {
              panels.close();
              this.showMenu();
            }),
        },
      ],
    });
  }

  reportState(): unknown {
    const { mode, career, race } = this;
    return { mode, career, plan: race?.plan, clock: race?.clock, position: race?.position };
  }

  destroy(): void {
    this.stage.destroy();
  }
}

const carOfRank = (rank: number) => ['Волна-21', 'Искра', 'Комета-такси', 'Вандал', 'Шалаш'][rank] ?? 'Шалаш';
const ordinal = (place: number) =>
  ['первый', 'второй', 'третий', 'четвёртый', 'пятый', 'шестой'][place - 1] ?? 'последний';

/** Everything that the game is made of, for whoever builds beside it. */
export const NeonRacer = {
  career,
  carOf,
  Track,
  Physics,
  resolveVehicleCollision,
  TrafficVehicle,
  TrafficManager,
  Geometry,
  Renderer,
  Race,
  Pilot,
  botStyle,
  Game,
};
declare global {
  interface Window {
    NeonRacer: typeof NeonRacer;
  }
}
window.NeonRacer = NeonRacer;
