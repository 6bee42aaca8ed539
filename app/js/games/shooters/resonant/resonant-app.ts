import './resonant.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { type PanelAction, Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { Speech } from '#kits/games/speech.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { type Line, Words } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { type Action, actions, keys } from './controls.ts';
import { english } from './english.ts';
import { corridor } from './levels/corridor.ts';
import { credits, pages } from './levels/pages.ts';
import { sector } from './levels/sector.ts';
import type { Enemy } from './rules/enemies.ts';
import { giveAll } from './rules/hands.ts';
import { type Command, isSavedWorld, type Player, type SavedWorld, still, World } from './rules/world.ts';
import { createAudio } from './sound/audio.ts';
import { hear, speak } from './sound/ear.ts';
import { clearHud, drawHud } from './view/hud.ts';
import { View } from './view/renderer.ts';

const levels = [corridor, sector] as const;
/** Cupboards in the whole demo, as the last page counts them. */
const cupboards = () =>
  levels.reduce((sum, lay) => sum + lay().stations.filter(({ type }) => type === 'cupboard').length, 0);

interface Tally {
  opened: number;
  beaten: number;
  time: number;
}
interface SavedGame {
  world: SavedWorld;
  /** Of the level before. */
  past: Tally;
}
const isSavedGame = (data: unknown): data is SavedGame => {
  const { world, past } = Object(data) as Partial<SavedGame>;
  return isSavedWorld(world) && ['opened', 'beaten', 'time'].every((key) => Number.isFinite(Object(past)[key]));
};

const donkey = (world: World): Line => {
  giveAll(world);
  return [
    'Ослик. Ночью, в институте. С мешком… Всё принёс.',
    'A donkey. At night, in the institute. With a sack… He has brought it all.',
  ];
};
const buttons = ({ player }: World): Line => {
  player.isSafe = !player.isSafe;
  return player.isSafe
    ? ['Халат застёгнут доверху. Боли нет.', 'The coat is buttoned to the top. No pain.']
    : ['Халат расстёгнут. Боль есть.', 'The coat is open. There is pain.'];
};
const quickSaved: Line = ['Записано.', 'Recorded.'];
const noQuickSave: Line = [
  'Записи нет. Вернуться… в общем, пока некуда.',
  'There is no record. Going back… well, there is nowhere yet.',
];

const nothingYet: Tally = { opened: 0, beaten: 0, time: 0 };
const withLevel = ({ opened, beaten, time }: Tally, world: World): Tally => ({
  opened: opened + world.opened,
  beaten: beaten + world.beaten,
  time: time + world.time,
});
const newWorld = (lay: (typeof levels)[number], player: Partial<Player> = {}) =>
  new World(lay(), { seed: Math.floor(Math.random() * 2 ** 31), player });

/** Resonant in a window or on a page of its own. */
export class Game {
  state: 'title' | 'play' | 'loading' | 'complete' | 'dead' = 'title';
  world: World;
  private past = nothingYet;
  /** Where the lift goes. */
  private ahead: { world: World; past: Tally } | undefined;
  private readonly words = new Words(english);
  private readonly stage: Stage;
  private readonly input: Input<Action>;
  private readonly look: Look<Action>;
  private readonly panels: Panels;
  private readonly settings = new Settings('resonant', {
    effects: 8,
    music: 6,
    mouse: 5,
    invert: false,
    light: 5,
    voices: true,
    isSharp: !isSlowMachine(),
  });
  private readonly saves = createSaves<SavedGame>('resonant', { store: 'web', slots: 8, check: isSavedGame });
  readonly bookmark: Bookmark<SavedGame>;
  private readonly audio = createAudio(this.volumes);
  private readonly speech = new Speech();
  private view: View;
  private readonly steps = new Steps(60);
  private readonly between = new Between<'x' | 'y' | 'z'>(['x', 'y', 'z'], { jump: 1 });
  private readonly turns = new Between<'angle' | 'walked'>(['angle', 'walked'], { angles: ['angle'] });
  private readonly head = new Between<'pitch' | 'low'>(['pitch', 'low']);
  private goalAge = 0;
  private goal: Line = '';
  private spoken: Line | undefined;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'resonant', words: this.words, ...this.sharpness }, host);
    const { stage } = this;
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_resonant_keys', most: 4 });
    this.look = new Look(this.input);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#1c130cee',
        light: '#8a5a2c',
        dark: '#0c0704',
        title: '#ffab4a',
        text: '#efe0c8',
        chosen: '#5c3414',
      },
      sound: (name) => void this.audio.play(name === 'choose' ? 'switch' : 'nothing'),
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: (isAsked) => this.here(isAsked),
      open: (saved) => this.start(saved),
    });
    this.view = this.makeView();
    this.world = new World(corridor());
    this.input.onPress((code) => this.pressed(code));
    this.input.onWord('OSLIK', () => this.cheat(donkey));
    this.input.onWord('KHALAT', () => this.cheat(buttons));
    stage.onRest(() => this.rest());
    stage.life.onEnd(() => this.audio.destroy());
    stage.life.onEnd(() => this.speech.destroy());
    stage.life.onEnd(() => this.view.dispose());
    stage.frames((seconds) => this.frame(seconds));
    this.showTitle();
  }

  private get volumes() {
    const { effects, music } = this.settings.values;
    return { effects: effects / 10, music: music / 10 };
  }
  private get sharpness() {
    return this.settings.values.isSharp ? { widest: 1280 } : { widest: 640 };
  }

  /** The machine may take the drawing context away and give it back empty. */
  private makeView(): View {
    return new View(this.stage.view, () => {
      this.view.dispose();
      this.view = this.makeView();
    });
  }

  // ── Each frame ──

  private frame(seconds: number): void {
    const { world, steps, between, panels } = this;
    if (this.state === 'play' || this.state === 'dead') {
      if (!panels.isOpen || this.state === 'dead') this.play(seconds);
    } else if (this.state === 'title') world.time += seconds; // The lamps behind the menu.
    const { share } = steps;
    const everybody = [world.player, ...world.enemies];
    const withHead = () => this.head.show([world.player], share, () => this.draw());
    between.show(everybody, share, () => this.turns.show(everybody, share, withHead));
  }

  private play(seconds: number): void {
    const { world, steps, between } = this;
    this.bookmark.step(seconds);
    this.look.follow(seconds, this.settings.values);
    for (let due = steps.due(seconds); due > 0 && (this.state === 'play' || this.state === 'dead'); due--) {
      between.remember([world.player, ...world.enemies]);
      this.turns.remember([world.player, ...world.enemies]);
      this.head.remember([world.player]);
      world.step(steps.length, this.command());
      hear(world, this.audio, steps.length);
      this.follow();
      if (this.panels.isOpen && this.state === 'play') break;
    }
    this.goalAge = this.goal === world.objective ? this.goalAge + seconds : 0;
    this.goal = world.objective;
  }

  private command(): Command {
    const { input, steps, state } = this;
    const turn = this.look.take();
    if (state !== 'play') return still;
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    const keyed = (Number(input.isDown('turnRight')) - Number(input.isDown('turnLeft'))) * 2.6;
    const weapon = (['crowbar', 'pistol', 'next', 'previous'] as const).find((one) => input.take(one));
    const command: Command = {
      forward: lx || ly ? -ly : input.axis('back', 'forward'),
      side: lx || ly ? lx : input.axis('left', 'right'),
      turn: turn.right + (keyed + rx * 2.8) * steps.length,
      look: turn.up - ry * 1.8 * steps.length,
      use: input.take('use'),
      uses: input.isDown('use'),
      fire: input.wants('fire'),
      run: input.isDown('run'),
      jump: input.take('jump'),
      crouch: input.isDown('crouch'),
      reload: input.take('reload'),
      lamp: input.take('lamp'),
      ...(weapon && { weapon }),
    };
    return command;
  }

  /** What the step has brought beside movement. */
  private follow(): void {
    const { world } = this;
    if (world.said && world.said.text !== this.spoken && this.settings.values.voices)
      speak(this.speech, world.said.text, this.words);
    this.spoken = world.said?.text;
    if (world.reading) this.read(world.reading);
    if (world.isAtCheckpoint) this.bookmark.keep();
    if (world.isDead && this.state === 'play') this.die();
    else if (world.isAtExit) this.transition();
    else if (world.flags.has('served') && !world.flags.has('thanked')) this.serveTea();
  }

  /** Nobody comes back into the middle of a fight. */
  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive || this.state === 'complete');
    if (!isActive && this.state === 'play' && !this.panels.isOpen) this.pause();
  }

  private draw(): void {
    const { world, stage, view, state, settings } = this;
    const isTitle = state === 'title';
    const sway = world.time * 0.07;
    const from = {
      x: 30 + Math.sin(sway) * 9,
      y: 1.7,
      z: 13.4,
      angle: -1.45 + Math.sin(sway * 1.7) * 0.22,
      pitch: -0.02,
    };
    const brightness = 0.75 + settings.values.light * 0.08;
    view.draw(world, { brightness, isEnglish: this.words.language === 'en', ...(isTitle && { from }) });
    const { hud } = stage;
    if (isTitle || state === 'loading' || state === 'complete') {
      clearHud(hud);
      return;
    }
    const keyOf = (action: Action) => this.words.say(keyLabel(this.input.keys[action][0] ?? '…'));
    const hasLock = !this.input.wantsPointer || this.panels.isOpen;
    drawHud(hud, world, { words: this.words, keyOf, goalAge: this.goalAge, hasLock });
  }

  // ── The way through the game ──

  private readonly begin = () => this.bookmark.begin(() => this.start());

  private start(saved?: SavedGame): void {
    this.panels.close();
    this.audio.rest(false);
    this.past = saved?.past ?? nothingYet;
    this.enter(newWorld(levels[saved?.world.level ?? 0]));
    if (saved) this.world.restore(saved.world);
    else this.bookmark.keep(); // Whoever falls in the first room comes back to this game and no other.
  }

  private enter(world: World): void {
    this.world = world;
    this.state = 'play';
    this.goalAge = 0;
    this.steps.reset();
    this.input.release();
    this.input.lockPointer();
    this.look.take();
    this.stage.focus();
  }

  /** The exit of a level is reached. */
  transition(): void {
    const { world } = this;
    this.input.release();
    this.speech.hush();
    if (world.level.number === 1) {
      this.complete();
      return;
    }
    this.state = 'loading';
    this.audio.stopLoops();
    const { hp, reserve, clip, crowbar, pistol, weapon, isSafe } = world.player;
    // Somebody has bandaged him in the lift.
    const player = { hp: Math.max(hp, 60), reserve, clip, crowbar, pistol, weapon, isSafe };
    this.ahead = { world: newWorld(sector, player), past: withLevel(this.past, world) };
    const lines = ['LOADING...', 'SECTOR C — MAINTENANCE'].map((line) => make('p', 'resonant-under', line));
    this.panels.open({
      title: 'TRANSIT / EMERGENCY ELEVATOR',
      body: () => make('div', '', ...lines),
      escape: 'nothing',
    });
    // With the life of the stage, it ends when the game is left.
    this.stage.life.after(750, () => this.arrive());
  }

  private arrive(): void {
    if (this.state !== 'loading' || !this.ahead) return;
    const { world, past } = this.ahead;
    this.panels.close();
    this.past = past;
    this.enter(world);
    this.bookmark.keep();
  }

  private complete(): void {
    this.state = 'complete';
    this.input.unlockPointer();
    this.audio.stopLoops();
    this.audio.rest(true);
    const { say } = this.words;
    const { opened, beaten, time } = withLevel(this.past, this.world);
    const finish = (act: () => void) => () => {
      this.state = 'title';
      this.bookmark.finish();
      act();
    };
    const spent = `${Math.floor(time / 60)}:${`${Math.floor(time % 60)}`.padStart(2, '0')}`;
    const tally: Line = [
      `Время: ${spent} · Шкафов открыто: ${opened} из ${cupboards()} · Побеждено: ${beaten}`,
      `Time: ${spent} · Cupboards opened: ${opened} of ${cupboards()} · Beaten: ${beaten}`,
    ];
    const room: Line = this.world.flags.has('found')
      ? ['Чай был тёплый. Объяснить это вы не сможете.', 'The tea was warm. You will not be able to explain it.']
      : ['За насосной пахло чаем. Вы прошли мимо.', 'Beyond the pump room there was a smell of tea. You went past.'];
    const body = () =>
      make(
        'div',
        '',
        make('h2', 'resonant-under', 'PROTOTYPE COMPLETE'),
        make(
          'p',
          '',
          say([
            'Вы пережили аварию и восстановили аварийное питание.',
            'You have survived the accident and restored auxiliary power.',
          ]),
        ),
        make('p', 'resonant-under', say(tally)),
        make('p', 'resonant-under', say(room)),
      );
    this.panels.open({
      title: 'AUXILIARY POWER ONLINE\nSECTOR C\nACCESS RESTORED',
      body,
      actions: [
        { label: 'NEW GAME', stays: true, act: finish(this.begin) },
        { label: 'QUIT', act: finish(() => this.quit()) },
      ],
      escape: 'nothing',
    });
  }

  /** The other end of the demo: he has only fetched tea. */
  private serveTea(): void {
    this.audio.play('accepted');
    this.panels.open({
      title: ['Продолжение в полной игре', 'To be continued in the full game'],
      body: [
        'Вы вернулись через четыре минуты. Кира Львовна взяла кружку не глядя: «Слышите? Он держит. Он всё ещё держит…»\nКружка была пустая. Она пила и не заметила. Три кнопки остались ненажатыми.',
        'You were back in four minutes. Kira Lvovna took the mug without looking. "Do you hear? He is holding. He is still holding…"\nThe mug was empty. She drank, and did not notice. Three buttons have not been pressed.',
      ],
      actions: [
        { label: ['Вернуться за сахаром', 'Go back for sugar'], act: () => this.fetchSugar() },
        { label: 'NEW GAME', stays: true, act: this.begin },
        { label: 'QUIT', act: () => this.quit() },
      ],
      escape: () => this.fetchSugar(),
    });
  }

  private fetchSugar(): void {
    this.world.set('thanked');
    this.world.objective = [
      'Принести сахар. Кнопки на прежних местах.',
      'Fetch the sugar. The buttons are where they were.',
    ];
  }

  private die(): void {
    this.state = 'dead';
    this.speech.hush();
    this.stage.life.after(1300, () => {
      if (this.state !== 'dead' || this.panels.isOpen) return;
      const { list, newest } = this.saves;
      const hasOlderQuickSave = newest?.slot !== 'quick' && list.some(({ slot }) => slot === 'quick');
      this.panels.open({
        title: ['Лаборант не вернулся', 'The assistant did not return'],
        body: ['04:00. Пульса нет. Запись сделана в 03:56.', '04:00. No pulse. Recorded at 03:56.'],
        actions: [
          { label: ['С последней записи', 'From the last record'], act: () => this.wakeUp() },
          ...(hasOlderQuickSave
            ? [{ label: ['С быстрой записи', 'From the quick save'] as const, act: () => void this.quickLoad() }]
            : []),
          { label: ['Сначала', 'From the beginning'], stays: true, act: this.begin },
          { label: ['В меню', 'Main menu'], act: () => this.showTitle() },
        ],
        escape: 'nothing',
      });
    });
  }

  /** After a fall: at a door that one has reached with his last breath, nobody should fall again and again. */
  private wakeUp(): void {
    this.bookmark.goOn();
    const { player } = this.world;
    player.hp = Math.max(player.hp, 50);
  }

  // ── Keeping ──

  private data(): SavedGame {
    return { world: this.world.save(), past: this.past };
  }
  private name(): string {
    return this.words.say(this.world.level.title);
  }

  /** By himself nobody comes back into the middle of a fight, unless he has just reached a door in it. */
  private here(isAsked = false): Place<SavedGame> | undefined {
    const { state, world, ahead } = this;
    if (state === 'loading' && ahead) {
      const { title } = ahead.world.level;
      return { data: { world: ahead.world.save(), past: ahead.past }, name: this.words.say(title) };
    }
    const isAtRest = state === 'complete' || (state === 'play' && (isAsked || world.isAtCheckpoint || this.isCalm));
    return isAtRest && !world.isDead ? { data: this.data(), name: this.name() } : undefined;
  }

  private async quickSave(): Promise<void> {
    if (await this.bookmark.quickSave()) this.world.message(quickSaved);
  }
  private async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.world.message(noQuickSave);
  }

  // ── Panels ──

  private pressed(code: string): boolean {
    const { panels, state, input } = this;
    if (panels.isOpen) return false;
    if (input.keys.load.includes(code) && (state === 'play' || state === 'dead')) void this.quickLoad();
    else if (state !== 'play') return true;
    else if (input.isPause(code)) this.pause();
    else if (input.keys.save.includes(code)) void this.quickSave();
    else return false;
    return true;
  }

  /** A word that changes the world and says what it has done. */
  private cheat(act: (world: World) => Line): void {
    if (this.state !== 'play') return;
    this.audio.play('accepted');
    this.world.message(act(this.world));
  }

  private read(page: string): void {
    const { title, lines } = pages[page]!;
    const body = () => make('div', '', ...lines.map((line) => make('p', '', this.words.say(line))));
    const close =
      page === 'accident' && this.world.flags.has('signed')
        ? (['Расписаться', 'Sign'] as const)
        : (['Закрыть журнал', 'Close the journal'] as const);
    const actions = [{ label: close, act: () => {} }];
    this.panels.open({ title, body, className: 'resonant-page', key: 'use', actions });
  }

  private readonly load = () => this.panels.load(this.saves, (data) => this.start(data));

  private readonly setUp = () => {
    const { settings, panels } = this;
    const sound = settingRows(settings, () => this.audio.setVolumes(this.volumes));
    const voices = settingRows(settings, () => this.speech.hush());
    const picture = settingRows(settings, () => this.stage.show(this.sharpness));
    panels.options(
      ['Настройки', 'Options'],
      [
        sound.level('effects', ['Звук', 'Sound']),
        sound.level('music', ['Музыка', 'Music']),
        sound.level('mouse', ['Скорость мыши', 'Mouse speed']),
        sound.flag('invert', ['Мышь наоборот', 'Invert the mouse']),
        picture.level('light', ['Яркость', 'Brightness']),
        picture.flag('isSharp', ['Чёткая картинка', 'Sharp picture']),
        voices.flag('voices', ['Голоса', 'Voices']),
      ],
    );
  };

  private pause(): void {
    this.panels.open({
      title: ['Перерыв', 'Break'],
      actions: [
        { label: ['Продолжить', 'Continue'], act: () => {} },
        {
          label: ['Сохранить', 'Save'],
          stays: true,
          act: () =>
            this.panels.save(
              this.saves,
              () => this.name(),
              () => this.data(),
            ),
        },
        { label: ['Загрузить', 'Load'], stays: true, act: this.load },
        { label: ['Настройки', 'Options'], stays: true, act: this.setUp },
        {
          label: ['В меню', 'Main menu'],
          stays: true,
          act: () => void this.panels.leave(this.isPlaying, () => this.showTitle()),
        },
      ],
    });
  }

  private showTitle(): void {
    this.bookmark.keep();
    this.state = 'title';
    this.input.unlockPointer();
    this.panels.close();
    this.world = new World(corridor());
    this.speech.hush();
    this.audio.rest(!this.stage.isActive);
    this.audio.stopLoops();
    this.audio.music('title');
    const { bookmark, saves } = this;
    const actions = (): PanelAction[] => [
      ...(bookmark.isThere ? [{ label: ['Продолжить', 'Continue'] as const, act: () => bookmark.goOn() }] : []),
      { label: ['Новая игра', 'New game'], stays: true, act: this.begin },
      ...(saves.newest ? [{ label: ['Загрузить', 'Load'] as const, stays: true, act: this.load }] : []),
      { label: ['Настройки', 'Options'], stays: true, act: this.setUp },
      { label: ['Титры', 'Credits'], stays: true, act: () => this.showCredits() },
      ...(this.stage.host.onExit ? [{ label: ['Выход', 'Exit'] as const, stays: true, act: () => this.quit() }] : []),
    ];
    const body = () =>
      make(
        'div',
        '',
        make('p', 'resonant-logo', 'RESONANT'),
        make(
          'p',
          'resonant-under',
          this.words.say(['Вы вышли за чаем на четыре минуты', 'You went for tea, for four minutes']),
        ),
      );
    this.panels.open({ body, actions, className: 'resonant-title', escape: 'nothing' });
  }

  private showCredits(): void {
    const body = () => make('div', '', ...credits.map((line) => make('p', 'resonant-under', this.words.say(line))));
    this.panels.open({ body, actions: [{ label: ['Назад', 'Back'], act: () => {} }] });
  }

  private quit(): void {
    if (this.stage.host.onExit) this.stage.host.onExit();
    else this.showTitle();
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { state: this.state, world: this.world.save() };
  }

  /** Nobody wants to go on from the middle of a fight. Whoever hunts far off, behind walls, makes none. */
  private get isCalm(): boolean {
    const { world } = this;
    const { arena, enemies, player } = world;
    const threatens = ({ mood, x, z }: Enemy) =>
      mood !== 'idle' &&
      mood !== 'dead' &&
      (Math.hypot(x - player.x, z - player.z) < 8 || world.sees(x, z, player.x, player.z));
    return !arena && player.hp > 30 && !enemies.some(threatens);
  }

  /** In a fight, which no save keeps. */
  get isPlaying(): boolean {
    return this.state === 'play' && !this.isCalm;
  }

  mayClose(): boolean {
    return this.panels.mayClose(this.isPlaying);
  }

  destroy(): void {
    this.stage.destroy();
  }
}
