import './skysong98.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import type { Talk } from '#kits/games/talk.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import {
  chapters,
  foes,
  isHole,
  items,
  type Motif,
  maps,
  motifs,
  type OwnLine,
  people,
  plain,
  type Shot,
  scenes,
  type Thing,
} from './rules/data.ts';
import type { Hearing } from './rules/hearing.ts';
import { hummed, openingSong, songWith, weddingSong } from './rules/song.ts';
import { chapterOf, Tale, type TaleState } from './rules/tale.ts';
import { Caption } from './screens/caption.ts';
import { SongSheet } from './screens/sheet.ts';
import { Singing } from './screens/singing.ts';
import { createSounds, type Name, type Title } from './sounds.ts';
import type { Pen } from './view/brush.ts';
import { picture } from './view/scenery.ts';
import { type Actor, paintFoeOf, paintSomebody, WorldView } from './view/world-view.ts';

type Mode = 'title' | 'walk' | 'talk' | 'cinema' | 'hearing' | 'song';
type Action = 'up' | 'down' | 'left' | 'right' | 'act';

export interface Options {
  /** A chapter by its id or number; without it the game begins at its title. */
  autostart?: string;
}

const isState = (data: unknown): data is TaleState => {
  const { map, motifs: known, flags } = Object(data);
  return typeof map === 'string' && map in maps && Array.isArray(known) && Array.isArray(flags);
};

/** Skysong: a tale that one walks through, listens to, and sings. */
export class UI {
  mode: Mode = 'title';
  tale: Tale | undefined;
  hearing: Hearing | undefined;
  private readonly stage: Stage;
  private readonly input: Input<Action>;
  private readonly panels: Panels;
  private readonly settings = new Settings('skysong98', { volume: 8, music: 6 });
  private readonly saves = createSaves<TaleState>('skysong98', { store: 'web', check: isState });
  private readonly songs: Record<string, Tune | AudioBuffer> = {};
  private readonly sounds = createSounds(this.songs, {
    all: this.settings.values.volume / 10,
    music: this.settings.values.music / 10,
  });
  private readonly view = new WorldView();
  private readonly caption: Caption;
  private readonly toast = make('p', 'sks98-toast');
  private readonly errand = make('p', 'sks98-errand');
  private sheet: SongSheet | undefined;
  private singing: Singing | undefined;
  /** The song of the beginning, learnt while the title is shown. */
  private opening: Singing | undefined;
  private afterSong = () => {};
  /** Seconds in which another press leaves the song. */
  private leavesSong = 0;
  private talk: Talk<Tale> | undefined;
  /** Whom one walked up to. */
  private partner: Thing | undefined;
  private shots: readonly Shot[] = [];
  private shot = 0;
  private afterShots = () => {};
  /** Over the first picture of an episode, and over all that shows the next one. */
  private headline = '';
  private readonly hero = { flip: 1, isWalking: false, step: 0 };
  /** Where a click leads. */
  goal: { x: number; thing?: Thing | undefined } | undefined;
  private toastLeft = 0;
  private sinceSave = 0;
  /** Foes whose thanks are told before they sing. */
  private thanking: string | undefined;

  constructor(root: HTMLElement, host?: Host, { autostart }: Options = {}) {
    const shape = picture.width / picture.height;
    this.stage = new Stage(root, { className: 'skysong98', words: new Words(), shape, widest: 1440 }, host);
    const { stage } = this;
    this.input = new Input(stage, {
      actions: { up: 'Дальше от нас', down: 'Ближе к нам', left: 'Влево', right: 'Вправо', act: 'Заговорить' },
      keys: {
        ...{ up: ['ArrowUp', 'KeyW', 'PadUp'], down: ['ArrowDown', 'KeyS', 'PadDown'] },
        ...{ left: ['ArrowLeft', 'KeyA', 'PadLeft'], right: ['ArrowRight', 'KeyD', 'PadRight'] },
        act: ['Enter', 'Space', 'KeyE', 'Pad0'],
      },
      store: 'orvane_skysong98_keys',
      most: 4,
    });
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#fff6e0',
        light: '#ffffff',
        dark: '#2c1a30',
        text: '#2c1a30',
        title: '#b8323c',
        chosen: '#ffd878',
        shade: 'rgb(44 26 48 / 30%)',
      },
      sound: (name) => this.sounds.play(name === 'move' ? 'move' : 'choose'),
    });
    this.caption = new Caption(stage);
    this.toast.hidden = true;
    stage.element.append(this.toast, this.errand);
    stage.onResize(() => stage.element.style.setProperty('--u', `${stage.height / picture.height}px`));
    this.input.onPress((code) => this.press(code), { repeats: false });
    stage.onRest(() => {
      this.sounds.rest(!stage.isActive);
      if (stage.isActive && this.caption.isOpen && !this.panels.isOpen) this.caption.light();
    });
    stage.life.onEnd(() => this.sounds.destroy());
    stage.frames((seconds) => this.frame(seconds));
    const chapter = autostart ? chapterOf(autostart) : undefined;
    if (chapter) {
      this.setAside();
      this.begin(new Tale(chapter));
    } else this.showTitle();
  }

  get state(): string {
    return this.mode === 'title' ? 'menu' : this.mode === 'walk' && !this.panels.isOpen ? 'play' : this.mode;
  }

  // ── Title and menus ──

  private showTitle(): void {
    this.mode = 'title';
    this.tale = undefined;
    this.closeAll();
    this.sounds.stopLoops();
    this.sounds.music('title');
    const { newest } = this.saves;
    // Whoever has no tale yet will want one.
    if (!newest) this.stage.life.after(900, () => this.mode === 'title' && this.learnOpening());
    this.panels.close();
    this.panels.open({
      title: 'Skysong',
      className: 'sks98-title',
      body: () => make('p', '', 'Тихий цикл'),
      escape: 'nothing',
      actions: [
        ...(newest ? [{ label: 'Продолжить', act: () => this.load(this.saves.load(newest.slot)) }] : []),
        { label: 'Сказка сначала', stays: true, act: () => void this.startAnew(!!newest) },
        { label: 'Серии', stays: true, act: () => this.showChapters() },
        ...(newest
          ? [{ label: 'Загрузить', stays: true, act: () => this.panels.load(this.saves, (data) => this.load(data)) }]
          : []),
        { label: 'Настройки', stays: true, act: this.setUp },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ],
    });
  }

  private async startAnew(hasOld: boolean): Promise<void> {
    if (hasOld && !(await this.panels.question('Начать сказку сначала? Прежняя останется среди записей.'))) return;
    this.setAside();
    this.panels.close();
    this.openWithSong();
  }

  /** The tale that was going on moves to a free slot, so that a new one does not write over it. */
  private setAside(): void {
    const { saves } = this;
    const before = saves.load('auto');
    if (!before) return;
    // Whoever only looked into an episode has nothing to lose.
    const { flags, done, motifs: known } = chapterOf(before.chapter) ?? before;
    const isNew = [flags.length, done.length, known.length].join();
    if ([before.flags.length, before.done.length, before.motifs.length].join() === isNew) return;
    const name = 'Прежняя сказка';
    const taken = new Set(saves.list.map(({ slot }) => slot));
    const free = Array.from({ length: saves.slots }, (_, slot) => saves.slots - 1 - slot).find(
      (slot) => !taken.has(slot),
    );
    const former = saves.list.findLast((save) => save.name === name)?.slot;
    saves.save(free ?? former ?? saves.slots - 1, name, before);
  }

  private showChapters(): void {
    const actions = chapters.map((chapter) => ({
      label: `${chapter.number}. ${chapter.title}`,
      act: () => {
        this.panels.close();
        this.setAside();
        this.begin(new Tale(chapter));
      },
    }));
    this.panels.open({
      title: 'Серии',
      body: 'Можно начать с любой: что надо, Устя уже помнит.',
      actions: [...actions, { label: 'Назад', act: () => {} }],
    });
  }

  private readonly setUp = () => {
    const { settings, sounds } = this;
    const { level } = settingRows(settings, () =>
      sounds.setVolumes({ all: settings.values.volume / 10, music: settings.values.music / 10 }),
    );
    this.panels.options('Настройки', [level('volume', 'Звук'), level('music', 'Музыка')]);
  };

  private pause(): void {
    const tale = this.tale!;
    const name = () => `${chapterOf(tale.state.chapter)!.title}: ${tale.map.title}`;
    this.panels.open({
      title: 'Передышка',
      actions: [
        { label: 'Дальше', act: () => this.caption.isOpen && this.caption.light() },
        { label: 'Дела и строчки', stays: true, act: () => this.showBook() },
        {
          label: 'Сохранить',
          stays: true,
          act: () => this.panels.save(this.saves, name, () => structuredClone(tale.state)),
        },
        { label: 'Загрузить', stays: true, act: () => this.panels.load(this.saves, (data) => this.load(data)) },
        { label: 'Настройки', stays: true, act: this.setUp },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В меню', act: () => (this.keep(), this.showTitle()) },
      ],
    });
  }

  /** What is to be done, what one carries, and all lines in one's throat. */
  private showBook(): void {
    const tale = this.tale!;
    const body = () => {
      const errands = tale.errands.map(({ title, step }) => make('li', '', make('b', '', title), ` ${step}`));
      const carried = tale.state.items.map((item) => make('li', '', items[item]!));
      const lines = tale.state.motifs.map((id) => {
        const line = make('li', 'sks98-line', plain(motifs[id]!.text));
        line.dataset.mood = motifs[id]!.mood;
        return line;
      });
      return make(
        'div',
        'sks98-book',
        make(
          'section',
          '',
          make('h3', '', 'Дела'),
          make('ul', '', ...errands),
          ...(carried.length ? [make('h3', '', 'В узелке'), make('ul', '', ...carried)] : []),
        ),
        make(
          'section',
          '',
          make('h3', '', `Строчки: ${lines.length} из ${Object.keys(motifs).length}`),
          make('ul', '', ...lines),
        ),
      );
    };
    this.panels.open({
      title: chapterOf(tale.state.chapter)!.title,
      className: 'sks98-wide',
      body,
      actions: [{ label: 'Закрыть', act: () => {} }],
    });
  }

  private load(data: TaleState | undefined): void {
    if (!data) return;
    this.panels.close();
    const tale = new Tale(data);
    tale.coming.push({ kind: 'place' });
    this.begin(tale);
  }

  private keep(): void {
    if (!this.tale || this.tale.state.isOver) return;
    this.sinceSave = 0;
    if (!this.saves.auto(structuredClone(this.tale.state), this.tale.map.title))
      this.note('Запомнить не вышло: нет места.');
  }

  // ── How the tale goes on ──

  private closeAll(): void {
    this.caption.close();
    this.sheet?.close();
    this.sheet = undefined;
    this.singing?.end();
    this.singing = undefined;
    this.hearing = undefined;
    this.talk = undefined;
    this.goal = undefined;
  }

  private begin(tale: Tale): void {
    this.closeAll();
    this.tale = tale;
    this.view.look(tale.state.map, tale.state.x, 0, true);
    this.goOn();
  }

  private learnOpening(): Singing {
    this.opening ??= new Singing(openingSong(), this.stage.life);
    return this.opening;
  }

  /** Each evening begins with the song that asks. */
  private openWithSong(): void {
    const tale = new Tale();
    this.closeAll();
    this.tale = tale;
    this.sounds.music();
    const song = this.learnOpening();
    this.opening = undefined;
    this.sing(song, () => this.begin(tale));
  }

  /** Shows what has come up, one thing after the other; then one walks. */
  private goOn(): void {
    const tale = this.tale!;
    const next = tale.coming.shift();
    if (!next) {
      this.walk();
      return;
    }
    switch (next.kind) {
      case 'scene':
        this.headline = this.headlineOf(next.id);
        this.play(scenes[next.id]!, () => this.goOn());
        break;
      case 'hearing':
        this.hear(next.foe);
        break;
      case 'chapter':
        tale.turnPage(next.number);
        this.keep();
        this.goOn();
        break;
      case 'found':
        this.sounds.play('found');
        this.note(`Новая строчка: «${plain(motifs[next.text]!.text)}»`);
        this.goOn();
        break;
      case 'place':
        this.note(tale.map.title);
        this.goOn();
    }
  }

  private walk(): void {
    const tale = this.tale!;
    if (tale.state.isOver) {
      this.showTitle();
      return;
    }
    this.mode = 'walk';
    this.caption.close();
    this.input.forgetPresses();
    this.stage.focus();
    this.errand.textContent = tale.errand;
    this.keep();
    this.playTune();
  }

  private playTune(): void {
    const tale = this.tale!;
    const { tune } = tale.map;
    const title =
      tale.isMute || !(tune in this.songs) ? (tune === 'ozero' && !tale.isMute ? 'doroga' : undefined) : tune;
    const isHumming = title === 'gorod' && !tale.holds('done:gul');
    this.sounds.music((isHumming ? 'hum' : title) as Title | undefined);
    this.sounds.loop('birds', tale.isMute || tale.map.indoors || tale.state.chapter === 2 ? 0 : 0.1);
    this.sounds.loop('stream', tale.state.map === 'brod' && tale.holds('mill.done') ? 0.2 : 0);
    this.sounds.loop('train', tale.state.map === 'poezd' && !tale.isMute ? 0.2 : 0);
  }

  private note(text: string): void {
    this.toast.textContent = text;
    this.toast.hidden = false;
    this.toastLeft = 3.4;
  }

  // ── Pictures that are shown ──

  private play(shots: readonly Shot[], after: () => void): void {
    this.mode = 'cinema';
    this.shots = shots.filter(({ when }) => !when || this.tale!.holds(when));
    this.shot = 0;
    this.afterShots = after;
    this.showShot();
  }

  private headlineOf(scene: string): string {
    if (scene.endsWith('.next')) return 'В следующей серии';
    const chapter = chapters.find(({ open }) => open === scene);
    return chapter ? `Серия ${chapter.number}. ${chapter.title}` : '';
  }

  private showShot(): void {
    const shot = this.shots[this.shot]!;
    if (shot.crack) this.sounds.play('crack');
    else this.sounds.play('page', { level: 0.4 });
    this.caption.say({ text: shot.says }, () => {
      this.shot++;
      if (this.shot < this.shots.length) this.showShot();
      else {
        this.caption.close();
        this.afterShots();
      }
    });
  }

  // ── Talking ──

  private approach(thing: Thing): void {
    const tale = this.tale!;
    this.hero.isWalking = false;
    if (thing.kind === 'exit') {
      tale.go(thing.to!, thing.at!);
      this.goOn();
    } else if (thing.kind === 'foe') this.hear(thing.id);
    else if (thing.kind === 'wall') this.note(thing.label!);
    else {
      const id = tale.talkOf(thing);
      if (!id) return;
      this.mode = 'talk';
      this.partner = thing;
      this.talk = tale.talk(id);
      this.showPage();
    }
  }

  private showPage(): void {
    const { talk } = this;
    const tale = this.tale!;
    if (!talk || talk.isOver) {
      this.talk = undefined;
      this.caption.close();
      this.goOn();
      return;
    }
    const who = tale.speaker;
    const isTale = who === 'tale' || who === 'guest';
    const name = who === 'guest' ? this.partner!.label : isTale ? undefined : people[who]!.name;
    if (!isTale && !tale.isMute)
      this.sounds.play(`voice_${who}` as Name, { level: 0.4, pitch: 0.94 + Math.random() * 0.12 });
    const answers = talk.answers.map(({ text }) => text);
    this.caption.say(
      {
        ...(name && { name }),
        text: talk.says,
        hasFace: !isTale,
        ...(answers.length && { answers }),
      },
      (index) => {
        if (answers.length) talk.answer(index);
        else talk.next();
        this.showPage();
      },
    );
  }

  // ── Listening ──

  private hear(id: string): void {
    const tale = this.tale!;
    this.caption.close();
    this.mode = 'hearing';
    const hearing = tale.hear(id);
    this.hearing = hearing;
    this.sounds.music();
    const isMute = foes[id]!.mute ?? false;
    const play = (name: Name) => void (isMute || this.sounds.play(name));
    const hum = (line: Motif | OwnLine, isFoe: boolean) => {
      if (isMute) return;
      const voice = isFoe ? ({ wave: 'sawtooth', vol: 0.07 } as const) : ({ wave: 'triangle', vol: 0.2 } as const);
      this.sounds.strike(
        hummed(line, hearing.foe.bpm).map((tone) => ({
          ...tone,
          f: isFoe ? tone.f / 2 : tone.f,
          ...voice,
          a: 0.02,
          r: 0.08,
        })),
      );
    };
    const own = hearing.foe.lines.filter((line): line is OwnLine => !isHole(line));
    this.sheet = new SongSheet(this.stage, hearing, {
      known: tale.state.motifs,
      listen: () => {
        play('listen');
        const line = own[(hearing.listened - 1) % Math.max(1, own.length)];
        if (line) hum(line, true);
      },
      offered: (id, isRight) => {
        if (isRight) hum(motifs[id]!, false);
        else play(hearing.loud >= 2 && hearing.shouts ? 'shout' : 'wrong');
      },
      leave: () => {
        this.closeAll();
        // One steps back, so that one does not stand in front of him at once again.
        tale.state.x = Math.max(60, tale.state.x - 60);
        this.walk();
      },
      done: () => this.thank(hearing),
    });
  }

  /** While he says thanks, the song is already being sung aside. */
  private thank(hearing: Hearing): void {
    const tale = this.tale!;
    const { id, foe } = hearing;
    this.sheet!.close();
    this.sheet = undefined;
    tale.thank(hearing);
    const isEnd = id === 'nebo';
    const isSilent = tale.isMute;
    const singing = new Singing(
      isEnd ? weddingSong(tale.state, tale.guests, tale.choir) : songWith(hearing),
      this.stage.life,
      isSilent,
    );
    this.singing = singing;
    this.thanking = id;
    this.mode = 'talk';
    const thanks = [...foe.thanks];
    const next = () => {
      const text = thanks.shift();
      if (text) {
        this.caption.say({ name: foe.name, text, hasFace: true }, next);
        return;
      }
      this.caption.close();
      const after = () => {
        this.thanking = undefined;
        this.hearing = undefined;
        if (isEnd) this.finish();
        else this.goOn();
      };
      if (isSilent) after();
      else this.sing(singing, after);
    };
    next();
  }

  private sing(singing: Singing, after: () => void): void {
    this.singing = singing;
    this.afterSong = after;
    this.mode = 'song';
    this.leavesSong = 0;
    this.sounds.stopLoops();
    this.stage.focus();
  }

  /** Whoever still presses on from the talk before does not miss the song: it takes two. */
  private leaveSong(): void {
    if (this.leavesSong > 0) this.endSong();
    else this.leavesSong = 2.5;
  }

  private endSong(): void {
    this.singing?.end();
    this.singing = undefined;
    this.sounds.music();
    this.afterSong();
  }

  private finish(): void {
    this.headline = '';
    this.play(scenes['c4.end']!, () => {
      this.headline = this.headlineOf('c4.next');
      this.play(scenes['c4.next']!, () => this.showTitle());
    });
  }

  // ── Keys and pointer ──

  private press(code: string): boolean {
    if (this.panels.isOpen || this.mode === 'title') return false;
    if (this.input.isPause(code)) {
      if (this.mode === 'song') this.endSong();
      else this.pause();
      return true;
    }
    if (code === 'KeyJ' || code === 'KeyI') {
      this.showBook();
      return true;
    }
    if (this.mode === 'song') {
      if (/^(Enter|Space|KeyE|Mouse0|Pad0)$/.test(code)) this.leaveSong();
      return true;
    }
    if (this.caption.isOpen) return this.caption.key(code);
    if (this.mode === 'hearing') return this.moveInSheet(code);
    if (code === 'Mouse0' && this.mode === 'walk') {
      this.click();
      return true;
    }
    return false;
  }

  /** Arrows lead from card to card, as the eye goes. */
  private moveInSheet(code: string): boolean {
    const way = {
      ArrowLeft: [-1, 0],
      ArrowRight: [1, 0],
      ArrowUp: [0, -1],
      ArrowDown: [0, 1],
      KeyA: [-1, 0],
      KeyD: [1, 0],
      KeyW: [0, -1],
      KeyS: [0, 1],
    }[code];
    const buttons = [...this.sheet!.element.querySelectorAll('button')];
    const current = document.activeElement as HTMLButtonElement;
    if (code === 'Space' || code === 'KeyE') {
      if (buttons.includes(current)) current.click();
      return true;
    }
    if (!way) return false;
    const middle = (button: Element) => {
      const { x, y, width, height } = button.getBoundingClientRect();
      return [x + width / 2, y + height / 2] as const;
    };
    const [x, y] = middle(current);
    const rated = buttons
      .filter((button) => button !== current)
      .map((button) => {
        const [left, top] = middle(button);
        const along = (left - x) * way[0]! + (top - y) * way[1]!;
        return { button, along, cost: along + 2.4 * Math.abs((left - x) * way[1]! + (top - y) * way[0]!) };
      })
      .filter(({ along }) => along > 4)
      .sort((a, b) => a.cost - b.cost);
    rated[0]?.button.focus({ preventScroll: true });
    rated[0]?.button.scrollIntoView({ block: 'nearest' });
    return true;
  }

  private click(): void {
    const tale = this.tale!;
    const x = this.input.pointer.x * picture.width + this.view.camera;
    const thing = tale.things.find((one) => one.kind !== 'prop' && Math.abs(one.x - x) < 70);
    this.goal = { x: thing?.x ?? x, thing };
  }

  // ── Time ──

  private frame(seconds: number): void {
    this.errand.hidden = this.mode !== 'walk' || this.panels.isOpen || !this.toast.hidden;
    const isMoving = !this.panels.isOpen || this.mode === 'title';
    if (isMoving) {
      this.caption.step(seconds);
      if (this.mode === 'walk') this.step(seconds);
      if (this.hearing && this.sheet) {
        this.hearing.step(seconds);
        this.sheet.step();
      }
      if (this.mode === 'song') this.stepSong(seconds);
      this.toastLeft -= seconds;
      if (this.toastLeft <= 0) this.toast.hidden = true;
    }
    this.draw(isMoving ? seconds : 0);
  }

  private step(seconds: number): void {
    const { input, hero } = this;
    const tale = this.tale!;
    let [dx, dy] = [input.axis('left', 'right'), input.axis('up', 'down')];
    if (dx || dy) this.goal = undefined;
    else if (this.goal) [dx, dy] = this.towardsGoal();
    const near = tale.near;
    if (input.take('act') && near) {
      this.approach(near);
      return;
    }
    if (this.mode !== 'walk') return;
    const before = tale.state.x;
    if (dx) hero.flip = Math.sign(dx);
    if (tale.walk(seconds, dx, dy)) {
      this.goOn();
      return;
    }
    hero.isWalking = !!dy || Math.abs(tale.state.x - before) > 0.1;
    hero.step -= seconds;
    if (hero.isWalking && hero.step <= 0) {
      hero.step = 0.42;
      if (!tale.isMute) this.sounds.play(tale.map.indoors ? 'wood' : 'step', { level: 0.3 });
    }
    this.sinceSave += seconds;
    if (this.sinceSave > 60) this.keep();
  }

  private towardsGoal(): [number, number] {
    const tale = this.tale!;
    const { x, thing } = this.goal!;
    const way = x - tale.state.x;
    const reach = thing ? 84 : 8;
    // Whoever stands in the way is met before one could reach him, or what is behind him.
    const wall = tale.things.find(
      (one) => one.blocks && way > 0 && one.x > tale.state.x && one.x - tale.state.x < 98 && one.x - 97 < x,
    );
    if (Math.abs(way) > reach && !wall) return [Math.sign(way), 0];
    this.goal = undefined;
    const met = wall ?? thing;
    if (met && tale.things.includes(met)) this.approach(met);
    return [0, 0];
  }

  private stepSong(seconds: number): void {
    const singing = this.singing!;
    this.leavesSong -= seconds;
    if (!singing.isReady) return;
    if (singing.time === 0 && singing.recording) {
      this.songs.song = singing.recording;
      this.sounds.music('song');
    }
    singing.time += seconds;
    if (singing.isOver) this.endSong();
  }

  // ── The picture ──

  private draw(seconds: number): void {
    const { stage, view, mode } = this;
    const canvas = stage.view;
    const scale = canvas.width / picture.width;
    const pen = canvas.getContext('2d')!;
    view.setScale(scale);
    pen.setTransform(scale, 0, 0, scale, 0, 0);
    if (mode === 'title') this.drawTitle(pen, seconds);
    else if (mode === 'cinema') this.drawShot(pen, seconds);
    else if (mode === 'song') this.drawSong(pen, seconds);
    else this.drawPlace(pen, seconds);
  }

  private drawActors(pen: Pen, actors: readonly Actor[]): void {
    this.view.drawBack(pen);
    for (const actor of actors) this.view.actor(pen, actor).draw();
    this.view.drawFront(pen);
  }

  private drawTitle(pen: Pen, seconds: number): void {
    const { view } = this;
    const x = 480 + ((view.time * 22) % 1500);
    view.look('doroga', x + 200, seconds);
    this.drawActors(pen, [
      { who: 'gus', x: x - 120, y: 0.7, pose: 'walk', mood: 'calm' },
      { who: 'usta', x, y: 0.5, pose: 'walk', mood: 'joy' },
    ]);
  }

  private drawShot(pen: Pen, seconds: number): void {
    const shot = this.shots[Math.min(this.shot, this.shots.length - 1)]!;
    this.view.look(shot.map, shot.x, seconds * 0.3);
    const isSaid = this.caption.isWriting;
    const middle = shot.actors.reduce((sum, { x }) => sum + x, 0) / Math.max(1, shot.actors.length);
    const acting = shot.actors.map(
      (actor, at): Actor => ({
        ...actor,
        y: 0.3 + (at % 3) * 0.16,
        flip: actor.pose === 'walk' || actor.x <= middle ? 1 : -1,
        ...(actor.pose === 'sing' && isSaid && { mouth: Math.abs(Math.sin(this.view.time * 6 + at)) * 0.8 }),
      }),
    );
    this.drawActors(pen, acting);
    if (shot.crack) {
      pen.strokeStyle = '#fffaf0';
      pen.lineWidth = 5;
      pen.beginPath();
      for (const [x, y] of [
        [430, 0],
        [470, 90],
        [440, 170],
        [510, 260],
        [480, 340],
      ] as const)
        pen.lineTo(x, y);
      pen.stroke();
    }
    // A film is darker above.
    pen.fillStyle = '#2c1a30';
    pen.fillRect(0, 0, picture.width, 34);
    const isNext = this.headline.startsWith('В след');
    if (!this.headline || (this.shot > 0 && !isNext)) return;
    pen.font = `bold ${isNext ? 34 : 46}px "Trebuchet MS", "Liberation Sans", sans-serif`;
    pen.textAlign = 'center';
    pen.lineJoin = 'round';
    pen.lineWidth = 10;
    pen.strokeStyle = '#2c1a30';
    pen.strokeText(this.headline, 480, 104);
    pen.fillStyle = '#ffd878';
    pen.fillText(this.headline, 480, 104);
  }

  private drawPlace(pen: Pen, seconds: number): void {
    const { view, hearing, caption, thanking } = this;
    const tale = this.tale!;
    view.look(tale.state.map, tale.state.x, seconds);
    if (hearing) {
      view.drawBack(pen);
      view.drawFront(pen);
      // Silence does not get louder, but darker.
      const dark = hearing.foe.twist === 'silence' ? 0.42 + hearing.loud * 0.09 : 0.42;
      pen.fillStyle = `rgba(44,26,48,${dark})`;
      pen.fillRect(0, 0, picture.width, picture.height);
      const isBig = ['fish', 'sky', 'hum', 'silence'].includes(hearing.foe.shape);
      pen.save();
      pen.translate(172, thanking ? 420 : 396);
      pen.scale(isBig ? 0.74 : 1, isBig ? 0.74 : 1);
      const isTalking = caption.isWriting || this.sheet !== undefined;
      const mouth = isTalking ? Math.abs(Math.sin(view.time * 8)) * 0.6 : 0;
      paintFoeOf(pen, hearing.id, {
        time: hearing.foe.twist === 'lights' ? hearing.time : view.time,
        mouth,
        loud: thanking ? 0 : Math.min(1, hearing.loud / 5),
        isCalm: !!thanking,
      });
      pen.restore();
      return;
    }
    view.draw(pen, tale, this.hero, this.mode === 'walk' ? tale.near : undefined);
    if (this.mode === 'talk' && !['tale', 'guest'].includes(tale.speaker)) this.drawFace(pen, tale);
  }

  /** Whoever speaks is seen from near. */
  private drawFace(pen: Pen, { speaker, mood }: Tale): void {
    const { view, caption } = this;
    const isGoose = people[speaker]?.kind === 'goose';
    pen.save();
    pen.translate(142, isGoose ? 610 : 768);
    pen.scale(2.5, 2.5);
    const mouth = caption.isWriting ? Math.abs(Math.sin(view.time * 11)) * 0.7 : 0;
    paintSomebody(pen, speaker, { pose: 'rest', mood: mood as 'calm', time: view.time, mouth });
    pen.restore();
  }

  private drawSong(pen: Pen, seconds: number): void {
    const { view, hearing } = this;
    const singing = this.singing!;
    const tale = this.tale!;
    const isWedding = hearing?.id === 'nebo';
    const isOpening = !hearing;
    const travel = Object.keys(maps);
    const { time } = singing;
    const place = isOpening ? travel[Math.floor(time / 4.8) % travel.length]! : tale.state.map;
    const sweep = isOpening
      ? 480 + (time % 4.8) * 90 + 200
      : isWedding
        ? 1100 + Math.sin(time * 0.13) * 420
        : tale.state.x;
    view.look(place, sweep, seconds, isOpening);
    view.drawBack(pen);
    if (isWedding) this.drawGuests(pen, tale, singing);
    else {
      const middle = view.camera + 480;
      const mouth = singing.isReady ? singing.mouth('usta') : 0;
      view
        .actor(pen, {
          who: 'usta',
          x: isOpening ? middle : middle + 170,
          y: 0.6,
          pose: isOpening ? 'walk' : 'sing',
          mood: mouth > 0.1 ? 'joy' : 'calm',
          mouth,
          flip: isOpening ? 1 : -1,
        })
        .draw();
      if (hearing) {
        pen.save();
        pen.translate(330, 530);
        pen.scale(0.86, 0.86);
        paintFoeOf(pen, hearing.id, {
          time: view.time,
          mouth: singing.mouth('foe'),
          loud: 0,
          isCalm: singing.mouth('foe') < 0.05,
        });
        pen.restore();
      }
    }
    view.drawFront(pen);
    this.drawLyrics(pen, singing, isOpening);
  }

  /** Everybody who was listened to has come. */
  private drawGuests(pen: Pen, tale: Tale, singing: Singing): void {
    const { view } = this;
    const came = [...tale.choir.slice(1, 3), 'usta', ...tale.choir.slice(3)];
    tale.guests.forEach((id, at) => {
      const x = 560 + at * 62 - view.camera;
      pen.save();
      pen.translate(x, 452 + Math.abs(Math.sin(view.time * 3.6 + at)) * -12);
      pen.scale(0.4, 0.4);
      paintFoeOf(pen, id, { time: view.time + at, mouth: singing.mouth('guest'), loud: 0, isCalm: at % 2 > 0 });
      pen.restore();
    });
    came.forEach((who, at) => {
      const mouth = singing.mouth(who);
      view
        .actor(pen, {
          who,
          x: 620 + at * 104,
          y: 0.3 + (at % 3) * 0.28,
          pose: mouth > 0.05 ? 'sing' : at % 2 ? 'walk' : 'sing',
          mood: 'joy',
          mouth,
          flip: at % 2 ? 1 : -1,
        })
        .draw();
    });
  }

  private drawLyrics(pen: Pen, singing: Singing, isOpening: boolean): void {
    pen.fillStyle = 'rgba(44,26,48,0.72)';
    pen.fillRect(0, 512, picture.width, 88);
    pen.textAlign = 'center';
    pen.fillStyle = '#ffe6a8';
    pen.textAlign = 'right';
    pen.font = '12px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.fillText(this.leavesSong > 0 ? 'Ещё раз — и без песни' : 'Enter дважды — без песни', 948, 528);
    pen.textAlign = 'center';
    if (!singing.isReady) {
      pen.font = 'italic 20px "Trebuchet MS", "Liberation Sans", sans-serif';
      pen.fillText(`Набирают воздуху${'.'.repeat(1 + (Math.floor(this.view.time * 3) % 3))}`, 480, 562);
      return;
    }
    const { lines } = singing.reader;
    const line = singing.reader.lineAt(singing.time);
    pen.font = 'bold 30px "Trebuchet MS", "Liberation Sans", sans-serif';
    if (line) pen.fillText(line.text, 480, 554);
    const next = lines.find(({ at }) => at > singing.time + 0.3);
    pen.font = '17px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.fillStyle = 'rgba(255,246,224,0.62)';
    if (next) pen.fillText(next.text, 480, 584);
    if (!isOpening) return;
    pen.textAlign = 'center';
    pen.font = 'bold 76px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.strokeStyle = '#2c1a30';
    pen.lineWidth = 12;
    pen.lineJoin = 'round';
    const isLate = singing.time > singing.score.duration * 0.5;
    if (!isLate) return;
    pen.strokeText('SKYSONG', 480, 150);
    pen.fillStyle = '#ffd878';
    pen.fillText('SKYSONG', 480, 150);
  }

  destroy(): void {
    this.keep();
    this.stage.destroy();
  }
}
