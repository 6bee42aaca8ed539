/*
 * Finds answers to questions in free text, shows them in the assistant's balloon and carries out
 * what they offer. A question goes through openAsk to showResults, unless the talk companion
 * replies to it first; the search then leads to one answer, a list to choose from, or an admission
 * of ignorance. The latest query and its results are kept, because an answer uses them to offer a
 * way back. Written entries are gathered once, but filtered and joined with what is on the machine
 * at each search.
 */
import { escape } from '#lib/escape.ts';
import { inOtherLayout } from '#lib/keyboard-layout.ts';
import { ownValue } from '#lib/records.ts';
import type { BalloonInput, BalloonOption } from '#shell/neighbours/pinnet.ts';
import { findProgram } from '#shell/programs.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { siteAt } from '#shell/sites/registry.ts';
import { winManager } from '#shell/windows.ts';
import type { HelpCompanion } from '../companions.ts';
import { say } from '../english.ts';
import { assistantEntries } from '../help/assistant.ts';
import { desktopEntries } from '../help/desktop.ts';
import type { HelpEntry } from '../help/entry.ts';
import { fileEntries } from '../help/files.ts';
import { thingsHere } from '../help/found.ts';
import { gameEntries, helpWithGame } from '../help/games.ts';
import { machineEntries } from '../help/machine.ts';
import { netEntries } from '../help/net.ts';
import { helpWithProgram, programEntries } from '../help/programs.ts';
import { textEntries } from '../help/texts.ts';
import { normalize, score, tokens } from '../help/words.ts';
import { appPinnet } from '../pinnet.ts';

interface Result {
  entry: HelpEntry;
  score: number;
}

/**
 * The lowest score that still counts as a match. It decides when the help admits that it knows
 * nothing.
 */
const least = 3;
const mostSuggested = 4;

/** What the machine does not have, is not explained. */
function isHere({ program, go }: HelpEntry): boolean {
  // A named program decides alone; the address in `go` is then not looked at.
  if (program) return findProgram(program) !== undefined;
  // `slice(4)` takes off 'url:'. Functions, other kinds of action and entries without any action
  // pass.
  return typeof go !== 'string' || !go.startsWith('url:') || siteAt(go.slice(4)) !== undefined;
}

/** In English, the question itself finds it, and its words help to. */
function withEnglish({ q, words }: HelpEntry): string {
  const question = say(q);
  // An unchanged question means that no translation applies, so the words stay as they are.
  if (question === q) return words;
  const asked = normalize(question);
  const [first = ''] = tokens(asked);
  // Joins the question from its first token onwards into one term. If `asked` were 'how to find
  // file' with 'find' as the first token, the result would be 'find_file'. The blank put in front
  // lets a token match at the very start too.
  const whole = ` ${asked}`.slice(` ${asked}`.indexOf(` ${first}`) + 1).replaceAll(' ', '_');
  // The tokens must land behind the bar, so one is added if the words have none: 'a b' becomes
  // 'whole a b|x y', and 'a|b' becomes 'whole a|b x y'.
  return `${whole} ${words}${words.includes('|') ? ' ' : '|'}${tokens(asked).join(' ')}`;
}

/** Answers questions that are asked in the user's own words, and carries the answers out. */
export class PinnetHelp implements HelpCompanion {
  readonly entries = this.buildEntries();
  /**
   * The question as it was typed, so that the way back can repeat the same search.
   */
  lastQuery = '';
  lastResults: Result[] = [];

  /**
   * The order matters: sorting is stable, so of two entries with equal scores the one listed
   * earlier wins, and suggestions follow this order as well.
   */
  private buildEntries(): readonly HelpEntry[] {
    return [
      ...fileEntries,
      ...desktopEntries,
      ...textEntries,
      ...netEntries,
      ...gameEntries,
      ...machineEntries,
      ...programEntries,
      ...assistantEntries,
    ];
  }

  /** Its own answers first, then what stands on the machine at the moment. */
  allEntries(): HelpEntry[] {
    // Works on copies. Writing into the shared entries would add the English words again at every
    // search. As this is redone each time, a change of language or a newly registered program
    // takes effect at once.
    const own = this.entries.filter(isHere).map((entry) => ({ ...entry, words: withEnglish(entry) }));
    return [...own, ...thingsHere()];
  }

  /** The best first. A question typed in the wrong layout is read as it was meant. */
  search(question: string, limit = 5): Result[] {
    const found = this.find(question);
    // The other layout is tried only when the first reading finds nothing: 'gjvtyznm j,jb' is then
    // read as 'поменять обои'.
    return (found.length ? found : this.find(inOtherLayout(question))).slice(0, limit);
  }

  private find(question: string): Result[] {
    const normalized = normalize(question);
    const asked = tokens(normalized);
    // A question that leaves no tokens finds nothing, and the entries are not gathered for it.
    if (!asked.length) return [];
    return this.allEntries()
      .map((entry) => ({ entry, score: score(entry, normalized, asked) }))
      .filter((result) => result.score >= least)
      .sort((one, other) => other.score - one.score);
  }

  openAsk(question = ''): unknown {
    // The talk companion is asked first. Only null or undefined from it, or its absence, lets the
    // search go on.
    if (question) return window.pinnetTalk?.converse(question) ?? this.showResults(question);
    const options = this.suggestions().map((entry) => this.optionFor(entry));
    return appPinnet.speak(
      '<strong>Что вы хотите сделать?</strong><br><span class="pinnet-hint">Напишите своими словами, например «найти файл» или «где игры».</span>',
      options,
      '🔎',
      0,
      { input: this.askInput(), footer: this.footer(), anim: 'search' },
    );
  }

  private optionFor(entry: HelpEntry): BalloonOption {
    return { text: `• ${entry.q}`, action: () => this.showAnswer(entry) };
  }

  /** What people ask who look at this window. */
  suggestions(): HelpEntry[] {
    const active = winManager.activeWindowId ?? 'desktop';
    // All games share one place, while the helpers below still get the real window id.
    const place = appPinnet.isGameWindow(active) ? 'game' : active;
    // `at` lists beginnings of window ids, parted by blanks, so 'app_notepad' would fit
    // 'app_notepad_7'. An entry without `at` fits nowhere.
    const fits = (wanted: string) => (entry: HelpEntry) =>
      entry.at?.split(' ').some((window) => wanted.startsWith(window)) ?? false;
    const here = this.entries.filter(isHere);
    const played = [helpWithGame(active)].filter((entry) => entry !== undefined).filter(isHere);
    const own = here.filter(fits(place));
    // The page about the program is a last resort, for windows with neither a game nor entries of
    // their own.
    const about = played.length || own.length ? undefined : helpWithProgram(active);
    // A set keeps the order of insertion and drops repeats. On the desktop the second and the last
    // group are the same objects, so they appear once.
    const suggested = new Set([...played, ...own, ...(about ? [about] : []), ...here.filter(fits('desktop'))]);
    return [...suggested].slice(0, mostSuggested);
  }

  askInput(value = ''): BalloonInput {
    return { placeholder: 'Ваш вопрос', value, button: 'Найти', submit: (question) => this.openAsk(question) };
  }

  footer(): BalloonOption[] {
    const { pinnetTips } = window;
    return [
      { text: 'Советы', action: () => (pinnetTips ? pinnetTips.showNext(true) : appPinnet.sayRandomTip()) },
      { text: 'Параметры', action: () => window.pinnetOptions?.openDialog('options') },
      { text: 'Закрыть' },
    ];
  }

  /** A question in its own words is answered at once, unless somebody wants to see the `list`. */
  showResults(question: string, list = false): unknown {
    // Both fields must be set before anything is shown, because showAnswer reads the results to
    // decide on the way back.
    this.lastQuery = question;
    this.lastResults = this.search(question);
    const [first, ...others] = this.lastResults;
    if (!first) return this.admitIgnorance(question);
    // Compared in normalized form, so that differences which `normalize` removes do not matter.
    const isMeant = !list && normalize(first.entry.q) === normalize(question);
    if (isMeant || !others.length) return this.showAnswer(first.entry);
    const options = this.lastResults.map(({ entry }) => this.optionFor(entry));
    return appPinnet.speak('<strong>Похоже, вы об этом:</strong>', options, '🔎', 0, {
      input: this.askInput(question),
      footer: this.footer(),
    });
  }

  /** Where it does not know, it knows whom to ask. */
  private admitIgnorance(question: string): unknown {
    return appPinnet.speak(
      `Про <strong>«${escape(question)}»</strong> у меня на листке ничего нет. Листок маленький. Спросите другими словами или давайте поищем вместе.`,
      this.elsewhere(question),
      '😕',
      0,
      { input: this.askInput(question), footer: this.footer() },
    );
  }

  elsewhere(question: string): BalloonOption[] {
    // Encoded, so that an '&' or '#' in the question stays part of the search term.
    const lookwell = siteAddress('lookwell', `/search?q=${encodeURIComponent(question)}`);
    return [
      { text: '▶ Спросить Lookwell', action: () => appPinnet.openInVoyant(lookwell) },
      { text: '• Поискать на диске', action: () => window.appFind?.open?.() },
      { text: '• Открыть справку', action: () => window.appDialogs?.openHelp() },
    ];
  }

  answerText({ answer }: HelpEntry): string {
    // A function is called at each showing, so its answer fits the moment, as the time of day
    // must.
    return typeof answer === 'function' ? answer() : answer;
  }

  showAnswer(entry?: HelpEntry): unknown {
    if (!entry) return false;
    const options: BalloonOption[] = [
      ...(entry.go ? [{ text: `▶ ${entry.label ?? 'Сделать это'}`, action: () => this.run(entry) }] : []),
      ...(this.lastResults.length > 1
        ? [{ text: '• Назад к результатам', action: () => this.showResults(this.lastQuery, true) }]
        : []),
      { text: '• Другой вопрос', action: () => this.openAsk() },
    ];
    const text = `<strong>${entry.q}</strong><br>${this.answerText(entry)}`;
    return appPinnet.speak(text, options, '💡', 0, { anim: entry.anim, input: this.askInput() });
  }

  /**
   * Tells whether there was anything to carry out, not whether it succeeded.
   */
  run({ go }: HelpEntry): boolean {
    if (!go) return false;
    if (typeof go === 'function') {
      go();
      return true;
    }
    // Splits at the first colon only: 'help:abacus' gives 'help' and 'abacus', and an address
    // keeps its own colons. The `s` flag lets the value contain line breaks.
    const [, kind = '', value = ''] = /^([^:]*):(.*)$/s.exec(go) ?? [];
    const dialogs = window.appDialogs;
    const acts: Record<string, (() => unknown) | undefined> = {
      cmd: dialogs && (() => dialogs.executeRunCommand(value)),
      url: () => appPinnet.openInVoyant(value),
      help: dialogs && (() => dialogs.openHelp(value)),
    };
    // An unknown kind gives undefined, and so do 'cmd' and 'help' while the dialogs are absent.
    // Nothing happens then and the result is false.
    const act = ownValue(acts, kind);
    act?.();
    return act !== undefined;
  }
}

export const pinnetHelp = new PinnetHelp();
window.pinnetHelp = pinnetHelp;
