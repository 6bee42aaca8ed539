/*
 * Runs the assistant's conversation as a table of nodes: `play` puts a node's text into the
 * balloon, a clicked option goes to `choose`, and that plays the next node or runs a function
 * which receives this object. Greetings, touches, games and story stages choose a node id and hand
 * it to `play`. Lasting facts live in `state`, read at construction and written by `saveState`;
 * poke times, game scores and the sulk live in memory. Fields that a node's text may read are set
 * before that node is played. `greet` counts the visit first, because its later choices depend on
 * that number.
 */
import { pick, shuffled } from '#lib/random.ts';
import { ownValue } from '#lib/records.ts';
import { followStored, writeStored } from '#lib/stored.ts';
import { ensureFolder, vfs } from '#shell/files.ts';
import { siteHosts } from '#shell/sites/hosts.ts';
import { winManager } from '#shell/windows.ts';
import { actorsFolder, addDiaryEntry, diaryFile, inLines, writeDiaryFile } from '../diary.ts';
import { say } from '../english.ts';
import { appPinnet } from '../pinnet.ts';
import { chat } from '../talk/chat.ts';
import { discoveryNodes } from '../talk/discoveries.ts';
import { beats, games, type Move, type Riddle, riddles } from '../talk/games.ts';
import { greetings, languageOffer } from '../talk/greetings.ts';
import type { NodeTable, TalkOption } from '../talk/nodes.ts';
import { pokes } from '../talk/pokes.ts';
import { dayOf1998, daysBetween, dayText, loadState, stateKey, type TalkState } from '../talk/state.ts';
import { letter, letterName, story } from '../talk/story.ts';

type Answer = Riddle['answers'][number];
type Tier = 'cold' | 'neutral' | 'warm' | 'friend';

/**
 * Affinity is clamped to this range: at 29, a step of 3 gives 30.
 */
const lowest = -10;
const highest = 30;
const sulkTime = 60_000;
/** A greeting that nobody answers goes away by itself; a talk that the user began stays. */
const greetingTime = 25_000;
const desktop = ['Desktop'];
const moves: readonly Move[] = ['rock', 'scissors', 'paper'];

/** For each stage: talks had, least affinity, and whether it waits for a later start-up. */
const arcRequirements: readonly { talks: number; affinity: number; session: boolean }[] = [
  { talks: 2, affinity: -10, session: false },
  { talks: 4, affinity: 2, session: false },
  { talks: 6, affinity: 4, session: false },
  { talks: 8, affinity: 6, session: false },
  { talks: 10, affinity: 6, session: false },
  { talks: 12, affinity: 6, session: true },
  { talks: 14, affinity: 6, session: true },
  { talks: 16, affinity: 6, session: true },
  { talks: 18, affinity: 4, session: true },
];

/** The conversation: what the assistant says when one talks to it, and what it remembers of that. */
export class PinnetTalk {
  /**
   * This object is filled anew but never replaced here, so a reference to it stays current.
   */
  readonly state: TalkState = loadState();
  readonly nodes: NodeTable = this.buildNodes();
  /**
   * Clock times in milliseconds; `onPoke` drops those that are five seconds old.
   */
  pokeTimes: number[] = [];
  dragTimes: number[] = [];
  /**
   * Zero means no sulk, since the present time is later than it.
   */
  sulkUntil = 0;
  hiddenAt = 0;
  rpsScore = { user: 0, pinnet: 0 };
  lastRps: { user: Move; pinnet: Move } = { user: 'rock', pinnet: 'rock' };
  lastJoke = -1;
  /**
   * Below zero no riddle has been asked yet, and `nextRiddle` starts at a random place.
   */
  lastRiddle = -1;
  /**
   * A first riddle stands here so that readers need no check before `nextRiddle` has run.
   */
  currentRiddle: Riddle = riddles[0] as Riddle;
  riddleReply: Answer | undefined;
  /**
   * Filled by `greetingNode` just before it returns 'regTamper', so the node can read it.
   */
  tamperFile = '';
  /** Each conversation counts once, however long it is. */
  private hasAnswered = false;
  /**
   * Kept so that a renewed or ended sulk can cancel the earlier timer.
   */
  private sulkTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    // Copies the fresh values into the existing object, so that holders of `state` see them too.
    followStored(stateKey, () => Object.assign(this.state, loadState()));
  }

  private buildNodes(): NodeTable {
    // If two tables share an id, the one spread later wins.
    return { ...greetings, ...chat, ...pokes, ...games, ...discoveryNodes, ...story };
  }

  saveState(): boolean {
    return writeStored(stateKey, this.state);
  }

  // ── Greetings ──

  registerVisit(now = new Date()): void {
    const { state } = this;
    const today = dayText(now);
    state.visits++;
    // The gap has to be taken before `lastVisit` is overwritten. A first visit has no earlier day
    // and counts as 0.
    state.gapDays = state.lastVisit ? daysBetween(state.lastVisit, today) : 0;
    state.lastVisit = today;
    this.saveState();
  }

  greet(): void {
    // This raises `visits`, which the first-visit test below reads and which `arcReady` compares
    // with `arcVisit` for stages that wait for another start.
    this.registerVisit();
    this.hasAnswered = false;
    const { state } = this;
    if (state.visits === 1) {
      this.diary('intro');
      // The explicit 0 keeps the introduction open; leaving the argument out would give it the
      // greeting time.
      this.welcome('intro', 0);
      this.introduceUntilWork();
      return;
    }
    // Choosing has effects of its own: it records a reported kill or a greeted day. In quiet mode
    // a wave takes the place of the words.
    const node = this.greetingNode();
    if (appPinnet.annoyance === 'quiet') appPinnet.animate('wave');
    else this.welcome(node);
  }

  /** It waits for an answer, but not over the window in which somebody has begun to work. */
  private introduceUntilWork(): void {
    // Remembers the element now in the balloon. The handler hides the balloon only while that
    // element is still in the page, so a later message is not closed by mistake.
    const introduction = appPinnet.balloon.firstChild;
    const leave = () => {
      if (introduction?.isConnected) appPinnet.hideBalloon();
    };
    // Capture lets the layer hear the press before a window inside it can stop the event, and
    // `once` removes the listener after the first press.
    document.getElementById('window-layer')?.addEventListener('pointerdown', leave, { once: true, capture: true });
  }

  /**
   * The order is the priority, and the first match ends the search. After a kill, for example,
   * `todayNode` is not asked, so the special day stays unmarked and can still be greeted at
   * another start on that day.
   */
  private greetingNode(): string {
    const { state } = this;
    const killed = this.afterKillNode();
    if (killed) return killed;
    this.tamperFile = window.pinnetOptions?.takeRegistryFile() ?? '';
    if (this.tamperFile) return 'regTamper';
    const special = this.todayNode();
    if (special) return special;
    if (this.partOfDay() === 'night') return 'greetNight';
    if (state.gapDays >= 3) return 'greetLong';
    // The first stage is not announced this way, because `arc` is still 0 then.
    if (this.arcReady() && state.arc > 0) return 'greetArc';
    return 'greetReturning';
  }

  /** Greets once on a special day. */
  todayNode(date = new Date()): string | undefined {
    const node = window.pinnetSystem?.todayEvent?.(date);
    const today = date.toDateString();
    // An event without a node of its own is turned down before the day is marked, so it does not
    // use up the one greeting of that day.
    if (!node || !Object.hasOwn(this.nodes, node) || this.state.dayKey === today) return undefined;
    this.state.dayKey = today;
    this.saveState();
    return node;
  }

  /** What it says after its process was ended; once for each time. */
  afterKillNode(): string | undefined {
    const { kills, seen } = this.state;
    if (!kills || kills <= (seen.kills ?? 0)) return undefined;
    // Stores the total reached, not an increment. With 3 kills and 2 seen it answers 'killedOften'
    // and stores 3; asked again, it finds 3 <= 3 and returns nothing.
    seen.kills = kills;
    this.saveState();
    if (kills === 1) return 'killedOnce';
    return kills === 2 ? 'killedAgain' : 'killedOften';
  }

  onShown(now = Date.now()): void {
    // Only whole minutes count: 59 seconds give 0 and lead to 'backShort', 150 seconds give 2 and
    // lead to 'backLong'. Without a recorded hiding time the result is 0.
    const minutes = this.hiddenAt ? Math.floor((now - this.hiddenAt) / 60_000) : 0;
    this.hiddenAt = 0;
    this.hasAnswered = false;
    if (this.arcReady() && this.state.arc > 0) this.welcome('greetArc');
    else if (minutes >= 1) {
      // Set before the node is played, so that its text can name the minutes.
      this.state.hiddenMinutes = minutes;
      this.welcome('backLong');
    } else this.welcome('backShort');
  }

  onHidden(): void {
    this.hiddenAt = Date.now();
  }

  /** Sent away by word, it rests in a better place than by a tick in a dialog. */
  onEnabled(enabled: boolean, source: string): void {
    this.state.flags.tessaryOff = !enabled && source === 'talk';
    this.saveState();
  }

  stay(): void {
    window.pinnetOptions?.set('enabled', true);
    this.state.flags.tessaryOff = false;
    this.saveState();
    this.play('staying');
  }

  // ── Touches ──

  onPoke(now = Date.now()): void {
    // Pokes during a sulk are not counted, so they cannot build up to another one.
    if (this.isSulking(now)) {
      this.play('sulkPoke');
      return;
    }
    // A sliding window of five seconds that includes this poke. The first and second open the hub,
    // the third and fifth have nodes of their own, the fourth and sixth do nothing, and the
    // seventh ends the series.
    this.pokeTimes = [...this.pokeTimes.filter((time) => now - time < 5000), now];
    const count = this.pokeTimes.length;
    if (count >= 7) {
      // Emptied so that the next poke counts as the first again.
      this.pokeTimes = [];
      this.play('pokeSulk', 6000);
    } else if (count === 5) this.play('poke5');
    else if (count === 3) this.play('poke3');
    else if (count < 3) this.openHub();
  }

  onDragged(now = Date.now()): void {
    // Three drags within 15 seconds bring one complaint; the list is then emptied, so the next
    // complaint needs three more.
    this.dragTimes = [...this.dragTimes.filter((time) => now - time < 15_000), now];
    if (this.dragTimes.length < 3) return;
    this.dragTimes = [];
    this.play('dragged', 9000);
  }

  isSulking(now = Date.now()): boolean {
    return now < this.sulkUntil;
  }

  /** Turns its back on the user for a minute. */
  sulk(): void {
    // The time answers `isSulking`, while the timer turns the figure back. Both use the same
    // length and must stay in step.
    this.sulkUntil = Date.now() + sulkTime;
    appPinnet.figure.keep({ turn: -1 });
    // Without this, the timer of an earlier sulk would end the new one too soon.
    clearTimeout(this.sulkTimer);
    this.sulkTimer = setTimeout(() => this.stopSulking(), sulkTime);
  }

  stopSulking(): void {
    clearTimeout(this.sulkTimer);
    this.sulkUntil = 0;
    appPinnet.figure.keep({ turn: undefined });
  }

  // ── The conversation ──

  openHub(): void {
    // Each opening starts a new conversation, so its first answer raises `talks` again.
    this.hasAnswered = false;
    this.welcome('hub', 0);
  }

  /** Begins a talk, in which somebody who reads no Russian finds the way to English as long as no language was chosen. */
  private welcome(id: string, milliseconds: number | undefined = greetingTime): boolean {
    return this.play(id, milliseconds, languageOffer());
  }

  /** Says a node; its options lead on. Without a time it stays until it is answered, if there is something to answer. */
  play(id: string, milliseconds?: number, offers: readonly TalkOption[] = []): boolean {
    // An unknown id returns false and leaves the balloon as it is.
    const node = ownValue(this.nodes, id);
    if (!node) return false;
    const text = typeof node.text === 'function' ? node.text(this) : node.text;
    const options = typeof node.options === 'function' ? node.options(this) : (node.options ?? []);
    const actions = [...options, ...offers].map((option) => ({ text: option.text, action: () => this.choose(option) }));
    // An explicit time wins, even 0. Without one, a node with options gets 0 and stays, while a
    // node without options leaves the time to `speak`. A call with exactly `greetingTime` is
    // treated as a greeting and also passes the active window, or an empty string if none is
    // active.
    appPinnet.speak(text, actions, node.mood ?? '📎', milliseconds ?? (actions.length ? 0 : undefined), {
      anim: node.anim,
      about: milliseconds === greetingTime ? (winManager.activeWindowId ?? '') : undefined,
      input: node.input?.(this),
    });
    // Runs after the words are shown, so what it does to the balloon comes last.
    node.onPlay?.(this);
    return true;
  }

  choose({ to, run, affinity }: TalkOption): void {
    // Affinity changes first, so the node that follows is built with the new value. If an option
    // has both `to` and `run`, `to` wins; an option with neither counts no talk.
    if (affinity) this.adjustAffinity(affinity);
    if (to || run) this.countTalk();
    if (to) this.play(to);
    else run?.(this);
  }

  countTalk(): void {
    // Ten answers after one opening raise `talks` by 1, not 10.
    if (!this.hasAnswered) this.state.talks++;
    this.hasAnswered = true;
    this.saveState();
  }

  /** Answers what was written to it. The words for that are many, so they come when somebody needs them. */
  async converse(message: string): Promise<unknown> {
    // The module is loaded with the first message and reused afterwards. The promise rejects if
    // loading fails.
    return (await import('../free-talk/converse.ts')).converse(this, message);
  }

  /** How the user wants to be called; escape it where it is shown. */
  takeName(name: string): void {
    // Cut to 24 UTF-16 units; an empty name is kept as well and leads to 'nameSecret'.
    this.state.name = name.slice(0, 24);
    this.saveState();
    this.play(this.state.name ? 'nameKnown' : 'nameSecret');
  }

  ask(): void {
    this.countQuestion();
    if (window.pinnetHelp) window.pinnetHelp.openAsk();
    else window.pinnetSmallTalk?.sayRandomTip();
  }

  countQuestion(): void {
    this.state.questions++;
    this.saveState();
  }

  countReaction(kind: 'app' | 'site'): void {
    this.state.reactions[kind]++;
    this.saveState();
  }

  adjustAffinity(step: number): void {
    this.state.affinity = Math.min(highest, Math.max(lowest, this.state.affinity + step));
    this.saveState();
  }

  /**
   * Whole-number bounds: -3 and below is cold, -2 to 4 neutral, 5 to 13 warm, 14 and above friend.
   */
  tier(): Tier {
    const { affinity } = this.state;
    if (affinity < -2) return 'cold';
    if (affinity < 5) return 'neutral';
    return affinity < 14 ? 'warm' : 'friend';
  }

  partOfDay(date = new Date()): 'morning' | 'day' | 'evening' | 'night' {
    const hour = date.getHours();
    // Night spans midnight and must be tested first; otherwise 3 o'clock would pass as morning.
    if (hour < 5 || hour >= 23) return 'night';
    if (hour < 11) return 'morning';
    return hour < 17 ? 'day' : 'evening';
  }

  hasFlag(name: string): boolean {
    return this.state.flags[name] === true;
  }

  markSeen(key: string): void {
    this.state.seen[key] = (this.state.seen[key] ?? 0) + 1;
    this.saveState();
  }

  // ── Games ──

  playRps(move: Move, random = Math.random): void {
    // In about 15 of 100 rounds it takes the point without a throw, and `lastRps` keeps the round
    // before.
    if (random() < 0.15) {
      this.rpsScore.pinnet++;
      this.play('rpsCheat');
      return;
    }
    const own = pick(random, moves);
    // Stored before a result node is played, so that its text can name both throws.
    this.lastRps = { user: move, pinnet: own };
    if (own === move) this.play('rpsDraw');
    else if (beats[move] === own) {
      // This score lasts as long as the page, while `rpsWins` is saved. From the third win in
      // `rpsScore` on, 'rpsChampion' replaces 'rpsWin'.
      this.rpsScore.user++;
      this.state.rpsWins++;
      this.saveState();
      this.play(this.rpsScore.user >= 3 ? 'rpsChampion' : 'rpsWin');
    } else {
      this.rpsScore.pinnet++;
      this.play('rpsLose');
    }
  }

  nextRiddle(): Riddle {
    const count = riddles.length;
    // Starts at random, then goes round in order, so no riddle returns before the others were
    // asked. With 5 riddles and a start at 3 the order is 3, 4, 0, 1, 2.
    this.lastRiddle = this.lastRiddle < 0 ? Math.floor(Math.random() * count) : (this.lastRiddle + 1) % count;
    const { question, answers } = riddles[this.lastRiddle] as Riddle;
    // Whether an answer is right is marked on the answer itself, so shuffling cannot break the
    // check.
    this.currentRiddle = { question, answers: shuffled(Math.random, answers) };
    return this.currentRiddle;
  }

  answerRiddle(answer: Answer): void {
    window.soundSys?.[answer.correct ? 'playDing' : 'playError']();
    // The node played next can read which answer was given.
    this.riddleReply = answer;
    this.play('riddleAnswer');
  }

  // ── The story ──

  arcReady(): boolean {
    const { arc, arcVisit, talks, affinity, visits } = this.state;
    // `arc` is the number of stages done and thus the index of the next requirement. After the
    // ninth there is no entry, and the story is over.
    const next = arcRequirements[arc];
    if (!next) return false;
    // With `arc` at 5, the next stage needs 12 talks, affinity 6 and a visit later than the one in
    // which stage 5 was reached.
    return talks >= next.talks && affinity >= next.affinity && (!next.session || visits > arcVisit);
  }

  /** The next part of the story, when it is time for it. */
  tellStory(): void {
    // With `arc` at 0 this plays 'arc1'. The stage itself moves only through `advanceArc`.
    this.play(this.arcReady() ? `arc${this.state.arc + 1}` : 'hub');
  }

  advanceArc(stage: number): void {
    const { state } = this;
    // A stage already reached is ignored, so hearing an old part again neither sets the story back
    // nor repeats the effects below.
    if (state.arc >= stage) return;
    state.arc = stage;
    // Stages that wait for a later start compare against this visit.
    state.arcVisit = state.visits;
    this.saveState();
    if (stage <= 8) this.diary(`arc${stage}`);
    if (stage === 1) window.pinnetActors?.addWoofinFile();
    appPinnet.updateTray();
  }

  /** Writes a diary entry, once. */
  diary(id: string): boolean {
    // The entry goes into `state` first, and the file is then written from `state`. An entry that
    // is not added causes no writing at all.
    if (!addDiaryEntry(this.state, id)) return false;
    this.saveState();
    if (!vfs.exists(actorsFolder, diaryFile)) ensureFolder(actorsFolder);
    writeDiaryFile(this.state);
    return true;
  }

  keepMail(id: string): void {
    // One mail per id; a repeated call keeps the first with its day.
    if (this.state.mails.some((mail) => mail.id === id)) return;
    this.state.mails.push({ id, d: dayOf1998(new Date()) });
    this.saveState();
  }

  leaveLetter(): boolean {
    // An existing letter is not overwritten, so changes made to it stay. True means that the
    // letter is there, old or new.
    const kept = vfs.exists(desktop, letterName) || vfs.writeFile(desktop, letterName, inLines(say(letter)));
    window.desktop?.renderIcons?.();
    return kept;
  }

  openLetter(): void {
    // Shows the file as it is now, and the original wording if it cannot be read.
    window.appNotepad?.openWithContent?.(
      letterName,
      vfs.readFile(desktop, letterName) ?? inLines(say(letter)),
      desktop,
      letterName,
    );
  }

  startWoofinVisit(): void {
    appPinnet.speak('Woofin! Сюда! ...Идёт. Только не делайте резких движений мышью.', [], '😬', 0);
    // Without the actors the meeting follows at once, so the story does not stop here.
    const meet = () => this.play('arc7Meet');
    if (window.pinnetActors) window.pinnetActors.woofinEnter(meet);
    else meet();
  }

  petWoofin(): void {
    window.pinnetActors?.woofinBark(pick(Math.random, ['Щёлк! Гав!', 'Гав-щёлк!', 'Щёлк-щёлк!']));
    this.play('arc7Pet');
  }

  sendWoofinHome(): void {
    window.pinnetActors?.woofinLeave();
    this.play('arc7Bye', 7000);
  }

  returnPropeller(): void {
    const wardrobe = window.pinnetWardrobe;
    // The cap is only taken off; it stays among the owned things and can be worn again.
    if (wardrobe?.getEquippedId('head') === 'propeller') {
      wardrobe.unequip('head');
      appPinnet.speak('Woofin, лови!.. Поймал. Смотрит удивлённо, но пропеллер уже крутится.', [], '🚁');
    } else {
      appPinnet.speak(
        `Кепки при мне нет. Она у меня на сайте, в гардеробе: <strong>${siteHosts.pinnet}</strong>.`,
        [],
        '😇',
      );
    }
  }
}

export const pinnetTalk = new PinnetTalk();

declare global {
  interface Window {
    pinnetTalk?: PinnetTalk;
  }
}
// Code that does not import this module, such as the tip of the day, finds the conversation here.
window.pinnetTalk = pinnetTalk;
