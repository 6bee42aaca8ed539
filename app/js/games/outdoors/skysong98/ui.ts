/*
 * Runs the whole game: it owns the stage, input, sounds, saves and views, and moves between title,
 * walking, talks, scenes, hearings and songs by way of mode. The tale keeps a queue of what comes
 * up; goOn takes one thing after the other from it, and callbacks of captions, sheets and songs
 * call goOn again until the queue is empty and one walks. On each frame the part that belongs to
 * the mode is moved and then drawn. Places are kept only between events, so that nobody comes back
 * into half a talk.
 */
import './skysong98.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import type { Talk } from '#kits/games/talk.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import {
  type Chapter,
  chapters,
  foes,
  isHole,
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
import { forgetGlance, Menus } from './screens/menus.ts';
import { SongSheet } from './screens/sheet.ts';
import { Singing } from './screens/singing.ts';
import { createSounds, type Name, type Title } from './sounds.ts';
import type { Pen } from './view/brush.ts';
import { drawShot, drawTitle } from './view/cinema.ts';
import { drawFace, drawListening } from './view/near.ts';
import { picture } from './view/scenery.ts';
import { SongView } from './view/song-view.ts';
import { WorldView } from './view/world-view.ts';

type Mode = 'title' | 'walk' | 'talk' | 'cinema' | 'hearing' | 'song';
type Action = 'up' | 'down' | 'left' | 'right' | 'act' | 'book';

export interface Options {
  /** A chapter by its id or number; without it the game begins at its title. */
  autostart?: string;
}

/**
 * Tells whether saved data can be opened. Object(data) turns null into an empty object, so taking
 * it apart does not throw and the missing map makes it false. A save without unseen scenes is
 * accepted, but one that names an unknown map or scene is not.
 */
const isState = (data: unknown): data is TaleState => {
  const { map, motifs: known, flags, unseen = [] } = Object(data);
  const isShown = Array.isArray(unseen) && unseen.every((id) => id in scenes);
  return typeof map === 'string' && map in maps && Array.isArray(known) && Array.isArray(flags) && isShown;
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
  /**
   * Shared with the sound card, which createSounds fills with the tunes. It has to stand above
   * sounds, since fields are set in the order they are written.
   */
  private readonly songs: Record<string, Tune | AudioBuffer> = {};
  /**
   * Settings go by tenths: a volume of 8 becomes 0.8.
   */
  private readonly sounds = createSounds(this.songs, {
    all: this.settings.values.volume / 10,
    music: this.settings.values.music / 10,
  });
  private readonly view = new WorldView();
  private readonly songView = new SongView(this.view);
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
  /**
   * What follows the last picture; play sets it anew for each scene.
   */
  private afterShots = () => {};
  /** Which one is being shown. */
  private scene = '';
  /** Over the first picture of an episode, and over all that shows the next one. */
  private headline = '';
  private readonly hero = { flip: 1, isWalking: false, step: 0 };
  /** Where a click leads. */
  goal: { x: number; thing?: Thing | undefined } | undefined;
  private toastLeft = 0;
  /** Seconds without a press until somebody who has just spoken speaks again. */
  private silence = 0;
  /** Foes whose thanks are told before they sing. */
  private thanking: string | undefined;

  readonly bookmark: Bookmark<TaleState>;
  private readonly menus: Menus;

  constructor(root: HTMLElement, host?: Host, { autostart }: Options = {}) {
    const shape = picture.width / picture.height;
    this.stage = new Stage(root, { className: 'skysong98', words: new Words(), shape, widest: 1440 }, host);
    const { stage } = this;
    this.input = new Input(stage, {
      actions: {
        up: 'Дальше от нас',
        down: 'Ближе к нам',
        left: 'Влево',
        right: 'Вправо',
        act: 'Заговорить',
        book: 'Дела и строчки',
      },
      keys: {
        up: ['ArrowUp', 'KeyW', 'PadUp'],
        down: ['ArrowDown', 'KeyS', 'PadDown'],
        left: ['ArrowLeft', 'KeyA', 'PadLeft'],
        right: ['ArrowRight', 'KeyD', 'PadRight'],
        act: ['Enter', 'Space', 'KeyE', 'Pad0'],
        book: ['KeyJ', 'KeyI'],
      },
      store: 'orvane_skysong98_keys',
      most: 4,
      fixed: [
        ['F5', 'Положить закладку'],
        ['F9', 'Вернуться к закладке'],
      ],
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
    // The functions handed over are called later, so they may use the menus and the caption, which
    // are made further down.
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.here(),
      open: (data) => this.load(data),
    });
    this.menus = new Menus({
      panels: this.panels,
      saves: this.saves,
      settings: this.settings,
      exit: stage.host.onExit && (() => stage.host.onExit!()),
      startAnew: (hasOld) => void this.startAnew(hasOld),
      startAt: (chapter) => this.startAt(chapter),
      continue: () => this.bookmark.goOn(),
      load: (data) => this.load(data),
      // After a pause the focus has to go back to an open caption.
      goOn: () => this.caption.isOpen && this.caption.light(),
      toTitle: () => {
        this.bookmark.keep();
        this.showTitle();
      },
      applySettings: () => {
        const { volume, music } = this.settings.values;
        this.sounds.setVolumes({ all: volume / 10, music: music / 10 });
      },
    });
    this.caption = new Caption(stage);
    this.toast.hidden = true;
    stage.element.append(this.toast, this.errand);
    // One unit of the painted picture in pixels of the page, so that styles can grow with the
    // stage.
    stage.onResize(() => stage.element.style.setProperty('--u', `${stage.height / picture.height}px`));
    this.input.onPress((code) => this.press(code), { repeats: false });
    stage.onRest(() => {
      this.sounds.rest(!stage.isActive);
      if (stage.isActive && this.caption.isOpen && !this.panels.isOpen) this.caption.light();
    });
    stage.life.onEnd(() => this.sounds.destroy());
    stage.frames((seconds) => this.frame(seconds));
    // An empty or unknown chapter leads to the title.
    const chapter = autostart ? chapterOf(autostart) : undefined;
    if (chapter) this.startAt(chapter);
    else this.showTitle();
  }

  /**
   * Walking counts as "play" only without an open panel. With one it is "walk", and the other
   * modes go by their own name.
   */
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
    const { isThere } = this.bookmark;
    // Whoever has no tale yet will want one.
    if (!isThere) this.stage.life.after(900, () => this.mode === 'title' && this.learnOpening());
    this.panels.close();
    this.menus.title(isThere);
  }

  private async startAnew(hasOld: boolean): Promise<void> {
    // With an old tale one is asked first, and anything but a yes leaves all as it is.
    if (hasOld && !(await this.panels.question('Начать сказку сначала? Прежняя останется среди записей.'))) return;
    forgetGlance(this.saves);
    this.bookmark.begin(() => {
      this.panels.close();
      this.openWithSong();
    });
  }

  private startAt(chapter: Chapter): void {
    forgetGlance(this.saves);
    this.bookmark.begin(() => {
      this.panels.close();
      this.begin(new Tale(chapter));
    });
  }

  private load(data: TaleState): void {
    this.panels.close();
    const tale = new Tale(data);
    // Put behind whatever the tale has already lined up, so scenes that are still unseen come
    // before the name of the place.
    tale.coming.push({ kind: 'place' });
    this.begin(tale);
  }

  /** What a talk or a song is about to change is not so yet: one comes back to the moment before. */
  private here(): Place<TaleState> | undefined {
    const { tale } = this;
    // Gives no place during a talk or a hearing, nor after the end; keeping then leaves the
    // earlier one in force.
    if (!tale || tale.state.isOver || this.talk || this.hearing) return undefined;
    if (tale.coming.some(({ kind }) => kind === 'hearing' || kind === 'chapter')) return undefined;
    const next = tale.coming.flatMap((one) => (one.kind === 'scene' ? [one.id] : []));
    // The scene being shown has already left the queue and is put back in front: showing A while B
    // waits gives [A, B]. The copy below keeps later play from changing what was handed over.
    const unseen = this.scene ? [this.scene, ...next] : next;
    return { data: structuredClone({ ...tale.state, unseen }), name: tale.map.title };
  }

  // ── How the tale goes on ──

  private closeAll(): void {
    // Drops all that belongs to one event and stops a song still being made. The opening song in
    // learning is not touched, so openWithSong can call this before it takes it.
    this.caption.close();
    this.sheet?.close();
    this.sheet = undefined;
    this.singing?.end();
    this.singing = undefined;
    this.hearing = undefined;
    this.thanking = undefined;
    this.scene = '';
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
    // Started at most once per evening: the title may begin it early, and openWithSong takes the
    // same one, finished or not.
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
    // A Singing has its own clock and cannot be sung twice, so the next evening must learn a new
    // one.
    this.opening = undefined;
    this.sing(song, () => this.begin(tale));
  }

  /** Shows what has come up, one thing after the other; then one walks. */
  private goOn(): void {
    // Small things such as a note or a new chapter are done at once and the next is taken. A scene
    // or a hearing stops the chain here, and its callback goes on with it later.
    const tale = this.tale!;
    const next = tale.coming.shift();
    if (!next) {
      this.walk();
      return;
    }
    switch (next.kind) {
      case 'scene':
        this.scene = next.id;
        this.headline = this.headlineOf(next.id);
        this.play(scenes[next.id]!, () => {
          this.scene = '';
          this.goOn();
        });
        break;
      case 'hearing':
        this.hear(next.foe);
        break;
      case 'chapter':
        // The chapter is turned before keeping, so the save already belongs to the new one. It has
        // left the queue by then, or here would refuse to give a place.
        tale.turnPage(next.number);
        this.bookmark.keep();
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
    // An ended tale cannot be walked in, so the title comes instead.
    if (tale.state.isOver) {
      this.showTitle();
      return;
    }
    this.mode = 'walk';
    this.caption.close();
    // Otherwise the press that closed the last caption could count as a wish to speak again.
    this.input.forgetPresses();
    this.stage.focus();
    this.errand.textContent = tale.errand;
    this.bookmark.keep();
    this.playTune();
  }

  private playTune(): void {
    const tale = this.tale!;
    const { tune } = tale.map;
    // A mute tale has no music. "ozero" has no tune of its own and borrows "doroga"; another
    // missing tune gives silence. In the city "gorod" is replaced by "hum" until "gul" is done.
    const title =
      tale.isMute || !(tune in this.songs) ? (tune === 'ozero' && !tale.isMute ? 'doroga' : undefined) : tune;
    const isHumming = title === 'gorod' && !tale.holds('done:gul');
    this.sounds.music((isHumming ? 'hum' : title) as Title | undefined);
    // A level of 0 turns a loop off, so this also ends the sounds of the place one has just left.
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
    // Conditions are weighed once, at the start. At least one picture must remain, because the
    // first is read at once.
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

  /**
   * Shows one picture and calls itself again when its caption is done. After the last one the
   * caption is closed first, since what follows may open it anew.
   */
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
    // Keeps the place before anything changes. Once the talk or hearing is set, here gives none,
    // so this is the moment one comes back to after leaving.
    this.bookmark.keep();
    this.hero.isWalking = false;
    if (thing.kind === 'exit') {
      tale.go(thing.to!, thing.at!);
      this.goOn();
    } else if (thing.kind === 'foe') this.hear(thing.id);
    else if (thing.kind === 'wall') this.note(thing.label!);
    else {
      const id = tale.talkOf(thing);
      // Somebody who has nothing to say leaves one walking.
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
    // Also reached after the last answer. The queue goes on from here, as a talk may have lined up
    // a scene or a hearing.
    if (!talk || talk.isOver) {
      this.talk = undefined;
      this.silence = 0.8;
      this.caption.close();
      this.goOn();
      return;
    }
    // The teller and a guest have neither face nor voice. A guest is named by the label of whom
    // one walked up to, other speakers by their entry in people.
    const who = tale.speaker;
    const isTale = who === 'tale' || who === 'guest';
    const name = who === 'guest' ? this.partner!.label : isTale ? undefined : people[who]!.name;
    // The pitch wavers between 0.94 and 1.06, so repeated lines do not sound alike.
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
        // With answers the chosen index leads on; without them the talk just turns to its next
        // page.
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
    // Hums the melody of a line without words. The foe sounds an octave lower, 440 becoming 220,
    // with a rougher wave and less volume, so the two can be told apart.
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
        // He shouts only from a loudness of 2 and once he has shouted in this hearing; otherwise
        // one hears the plain wrong tone.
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
    // Has to come before the song is made, because the wedding song is built from the state that
    // the thanks have changed. Whether the world is mute is also asked only after it.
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
    // A copy, since the lines are taken off one by one and those of the foe must stay.
    const thanks = [...foe.thanks];
    const next = () => {
      const text = thanks.shift();
      if (text) {
        this.caption.say({ name: foe.name, text, hasFace: true }, next);
        return;
      }
      this.caption.close();
      // The hearing is let go only after the song. Until then it is what the picture shows, and it
      // keeps here from giving a place.
      const after = () => {
        this.thanking = undefined;
        this.hearing = undefined;
        if (isEnd) this.finish();
        else this.goOn();
      };
      // In a mute world the song is left out and the tale goes straight on.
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
    // The first press opens a window of 2.5 seconds that stepSong counts down. A second press
    // after 2 seconds ends the song, one after 3 only opens the window again.
    if (this.leavesSong > 0) this.endSong();
    else this.leavesSong = 2.5;
  }

  private endSong(): void {
    this.singing?.end();
    this.singing = undefined;
    this.sounds.music();
    // This must change the mode at once, because drawing in the mode "song" needs the singing that
    // was just dropped.
    this.afterSong();
  }

  private finish(): void {
    // The two last scenes are played directly and not through the queue, so headlines are set by
    // hand; an old one would otherwise stay over the first.
    this.headline = '';
    this.play(scenes['c4.end']!, () => {
      this.headline = this.headlineOf('c4.next');
      this.play(scenes['c4.next']!, () => this.showTitle());
    });
  }

  // ── Keys and pointer ──

  private press(code: string): boolean {
    // The order of these checks decides who gets a key: panels and title first, then pause and
    // book, then the song, an open caption, and at last the sheet. True means that the key was
    // used. When walking, the key for speaking gives false here and is read in step.
    if (this.panels.isOpen || this.mode === 'title') return false;
    if (this.input.isPause(code)) {
      if (this.mode === 'song') this.endSong();
      else this.menus.pause(this.tale!);
      return true;
    }
    if (this.input.keys.book.includes(code)) {
      this.menus.book(this.tale!);
      return true;
    }
    if (this.mode === 'walk' && (code === 'F5' || code === 'F9')) {
      void this.quick(code === 'F5');
      return true;
    }
    if (this.mode === 'song') {
      // A song swallows the other keys without doing anything.
      if (/^(Enter|Space|KeyE|Mouse0|Pad0)$/.test(code)) this.leaveSong();
      return true;
    }
    if (this.caption.isOpen) return this.caption.key(code);
    if (this.mode === 'hearing') return this.sheet!.key(code);
    if (code === 'Mouse0' && this.mode === 'walk') {
      this.click();
      return true;
    }
    return false;
  }

  private async quick(isSaving: boolean): Promise<void> {
    const { bookmark } = this;
    if (isSaving) (await bookmark.quickSave()) && this.note('Закладка на месте: F9 вернёт сюда.');
    else if (!(await bookmark.quickLoad())) this.note('Закладки ещё нет: её кладёт F5.');
  }

  private click(): void {
    const tale = this.tale!;
    // The pointer gives a share of the width: 0.5 is the middle of the picture, to which the left
    // edge of the view is added to get a place in the world.
    const x = this.input.pointer.x * picture.width + this.view.camera;
    // The first thing closer than 70 is taken, even if a later one is nearer. Without one, the
    // goal is the bare spot.
    const thing = tale.things.find((one) => one.kind !== 'prop' && Math.abs(one.x - x) < 70);
    this.goal = { x: thing?.x ?? x, thing };
  }

  // ── Time ──

  private frame(seconds: number): void {
    this.errand.hidden = this.mode !== 'walk' || this.panels.isOpen || !this.toast.hidden;
    // An open panel stops the game, but the title lives on behind its menu. Drawing never stops;
    // it gets 0 seconds and so stands still.
    const isMoving = !this.panels.isOpen || this.mode === 'title';
    if (isMoving) {
      this.caption.step(seconds);
      if (this.mode === 'walk') this.step(seconds);
      // During the thanks the hearing is still set but the sheet is gone, so it no longer moves.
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
    // Any key for walking cancels the way of a click.
    if (dx || dy) this.goal = undefined;
    else if (this.goal) [dx, dy] = this.towardsGoal();
    const near = tale.near;
    this.silence -= seconds;
    if (input.take('act') && near) {
      // Whoever taps his way through a talk does not fall into it again.
      if (this.silence > 0) this.silence = 0.8;
      else this.approach(near);
      return;
    }
    // Reaching the goal may already have opened a talk or a hearing, and then one must not walk
    // on.
    if (this.mode !== 'walk') return;
    const before = tale.state.x;
    if (dx) hero.flip = Math.sign(dx);
    // True means that something has come up on the way, and the queue takes over.
    if (tale.walk(seconds, dx, dy)) {
      this.goOn();
      return;
    }
    // Whoever pushes sideways against something moves less than 0.1 and does not count as walking,
    // so no steps are heard.
    hero.isWalking = !!dy || Math.abs(tale.state.x - before) > 0.1;
    hero.step -= seconds;
    if (hero.isWalking && hero.step <= 0) {
      hero.step = 0.42;
      if (!tale.isMute) this.sounds.play(tale.map.indoors ? 'wood' : 'step', { level: 0.3 });
    }
    // Time runs for the bookmark only while one walks.
    this.bookmark.step(seconds);
  }

  private towardsGoal(): [number, number] {
    const tale = this.tale!;
    const { x, thing } = this.goal!;
    const way = x - tale.state.x;
    // One stops 84 before somebody but within 8 of a bare spot. Somebody who blocks is met from
    // less than 98 away when one goes right: if he stands at 1000 and one is at 905 with a goal of
    // 1200, he is 95 ahead and the talk with him begins.
    const reach = thing ? 84 : 8;
    // Whoever stands in the way is met before one could reach him, or what is behind him.
    const wall = tale.things.find(
      (one) => one.blocks && way > 0 && one.x > tale.state.x && one.x - tale.state.x < 98 && one.x - 97 < x,
    );
    if (Math.abs(way) > reach && !wall) return [Math.sign(way), 0];
    this.goal = undefined;
    const met = wall ?? thing;
    // He may have gone since the click, and then one just stops.
    if (met && tale.things.includes(met)) this.approach(met);
    return [0, 0];
  }

  private stepSong(seconds: number): void {
    const singing = this.singing!;
    // Counted before the song is ready too, so the wait can also be left with two presses.
    this.leavesSong -= seconds;
    if (!singing.isReady) return;
    // True on the first frame after the recording is ready. It must lie in the shared record
    // before the card is asked for it. A song that failed has none: time still runs, and its words
    // pass in silence.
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
    // From here on everything is drawn in units of the picture: on a canvas twice as wide the
    // scale is 2.
    pen.setTransform(scale, 0, 0, scale, 0, 0);
    if (mode === 'title') drawTitle(pen, view, seconds);
    else if (mode === 'cinema') {
      // The name of an episode stands over its first picture only, while the announcement of the
      // next one stays over all of them.
      const isFirst = this.shot === 0 || this.headline.startsWith('В след');
      // After the last caption the index is one past the end, so it is held at the last picture.
      drawShot(pen, view, this.shots[Math.min(this.shot, this.shots.length - 1)]!, {
        seconds,
        isSaid: this.caption.isWriting,
        headline: isFirst ? this.headline : undefined,
      });
    } else if (mode === 'song') {
      const { hearing } = this;
      const sung = { singing: this.singing!, tale: this.tale!, hearing, isLeaving: this.leavesSong > 0 };
      this.songView.draw(pen, seconds, sung);
    } else this.drawPlace(pen, seconds);
  }

  private drawPlace(pen: Pen, seconds: number): void {
    const { view, hearing, caption, mode } = this;
    const tale = this.tale!;
    // The view is moved even when a hearing hides the place, because the near picture is drawn
    // with the same view.
    view.look(tale.state.map, tale.state.x, seconds);
    if (hearing) {
      const isTalking = caption.isWriting || this.sheet !== undefined;
      drawListening(pen, view, hearing, { isTalking, isThankful: this.thanking !== undefined });
      return;
    }
    view.draw(pen, tale, this.hero, mode === 'walk' ? tale.near : undefined);
    if (mode === 'talk' && !['tale', 'guest'].includes(tale.speaker)) drawFace(pen, view, tale, caption.isWriting);
  }

  destroy(): void {
    // The end of the stage's life also stops the sounds and the songs that are still being made,
    // as both have signed up there.
    this.stage.destroy();
  }
}
