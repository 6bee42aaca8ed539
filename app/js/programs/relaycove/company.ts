/*
 * Plays the people of the chat. Two streams lead to the same say method: scenes, which a timer
 * starts and playLines tells line by line, and answers, which hear works out from what the user
 * wrote. They are kept apart by channel: playing stops a second scene from starting, quietUntil
 * delays new scenes after the user has spoken, and awaited carries a scene's question over to the
 * user's next message. What a person has already said is kept in memories, so that answers move on
 * instead of repeating.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { shuffled } from '#lib/random.ts';
import { cycled, isEnglish, isQuestion, type SmallTopic, topicsAbout } from '#lib/small-talk.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { chooseTopics, filled, nextText, type TalkMemory, tellTopic, topicKey } from '#lib/talk.ts';
import { t } from '#shell/texts.ts';
import { anywhere, channels, type Member } from './channels.ts';
import { type AppRelaycove, bare, englishChannel } from './relaycove.ts';
import { forEnglish, manners, wanderers } from './residents.ts';
import { type Scene, scenes } from './scenes.ts';

const sceneEvery = 26_000;
const longestSilence = 60_000;
const scenesKey = 'orvane_relaycove_scenes';
/** Everybody by nick; who belongs to several channels knows what is spoken of on each of them. */
const everybody = new Map<string, Member>();
for (const member of Object.values(channels).flatMap(({ members }) => members)) {
  const known = everybody.get(member.nick);
  everybody.set(member.nick, {
    ...member,
    topics: [...(known?.topics ?? []), ...member.topics],
    replies: [...(known?.replies ?? []), ...member.replies],
  });
}
// Comes after the merge, so a wanderer with a member's nick would replace that member's record.
// The empty topics are a default that the wanderer's own ones override.
for (const [nick, wanderer] of Object.entries(wanderers)) everybody.set(nick, { nick, topics: [], ...wanderer });

const speaksEnglish = ({ nick }: Pick<Member, 'nick'>): boolean =>
  channels[englishChannel]?.members.some((member) => member.nick === nick) ?? false;

/** More than a nick or an "ok" in Latin letters. */
const isEnglishSentence = (text: string): boolean => isEnglish(text) && /[a-z]+[\s,.!?']+[a-z]/i.test(text);

/** What somebody answers to: first what only he or she knows, then what everybody is asked. */
function topicsOf({ nick, topics }: Member): SmallTopic[] {
  // Keys of the personal topics, used to drop common ones on the same subject so that the personal
  // answer is not doubled.
  const known = new Set(topics.map(topicKey));
  const common = topicsAbout(manners[nick] ?? {}, speaksEnglish({ nick }) ? 1 : 0);
  return [...topics, ...common.filter((topic) => !known.has(topicKey(topic)))];
}

/** The people on the channels: they talk among themselves, and with the user. */
export class Company {
  private readonly app: AppRelaycove;
  private readonly life: Lifetime;
  private readonly memories = new Map<string, TalkMemory>();
  private readonly playing = new Set<string>();
  /** Who has asked the user something, and what he or she will say to the answer. */
  private readonly awaited = new Map<string, { nick: string; text: string }>();
  /** While the user talks, the others let their own stories rest. */
  private readonly quietUntil = new Map<string, number>();

  constructor(app: AppRelaycove, life: Lifetime) {
    this.app = app;
    this.life = life;
    // Serves the tabs that are open already; a tab opened later needs its own call to gather.
    for (const name of Object.keys(app.tabs)) this.gather(name);
    life.every(sceneEvery, () => this.playScene());
  }

  private colorOf = (nick: string) => everybody.get(nick)?.color ?? '#606060';

  private say(channel: string, nick: string, text: string): void {
    if (!this.app.connected) return;
    this.app.addLine(channel, {
      type: 'chat',
      nick,
      color: this.colorOf(nick),
      text: filled(text, { nick: this.app.nick }),
    });
  }

  /** Those who belong to a channel come in, and its real subject is set. */
  gather(channel: string): void {
    const known = channels[channel];
    const tab = this.app.tabs[channel];
    // Leaves private tabs, undescribed channels and those already set up alone.
    if (!known || tab?.type !== 'channel' || tab.topic === known.topic) return;
    this.life.after(1200, () => {
      tab.topic = known.topic;
      this.app.addLine(channel, { type: 'system', text: `*** ChanServ changes topic to '${known.topic}'` });
      const newcomers = known.members.filter(({ nick }) => !tab.nicks.some((listed) => bare(listed) === nick));
      tab.nicks.push(...newcomers.map(({ nick }) => nick));
      if (channel === '#ru.quipstack') tab.nicks.push('@TovlinBot');
      this.app.view?.showTab();
    });
    // Later than the 1200 ms above, so the people are listed before they begin to talk.
    this.life.after(4000, () => this.playScene(channel));
  }

  /** A conversation of the members, where the user looks or, failing that, anywhere. */
  private playScene(channel = this.liveliest()): void {
    // With the page hidden no scene starts, and none is counted as told.
    if (!channel || !this.app.connected || document.hidden) return;
    if (this.playing.has(channel) || Date.now() < (this.quietUntil.get(channel) ?? 0)) return;
    const told = readStored<Record<string, number>>(scenesKey, {}, (_, stored) => ({ ...(stored as object) }));
    // The count grows without end and the remainder picks the scene: with three scenes, a count of
    // 4 gives index 1. A channel without scenes yields an empty scene, which playLines finishes at
    // once.
    const times = told[channel] ?? 0;
    const all = scenes[channel] ?? [];
    writeStored(scenesKey, { ...told, [channel]: times + 1 }); // The next evening goes on where this one ended.
    this.playing.add(channel);
    this.playLines(channel, all[times % all.length] ?? []);
  }

  private liveliest(): string | undefined {
    const { tabs, activeTab } = this.app;
    const open = Object.keys(tabs).filter((name) => channels[name]);
    return open.includes(activeTab) ? activeTab : open[Math.floor(Math.random() * open.length)];
  }

  private playLines(channel: string, [line, ...rest]: Scene): void {
    // The scene also ends here when its tab has been closed. The channel has to leave playing, or
    // it would never get another scene.
    if (!line || !this.app.tabs[channel]) {
      this.quietUntil.set(channel, Date.now() + Math.random() * longestSilence);
      this.playing.delete(channel);
      return;
    }
    // Longer lines take longer to type: 50 characters give 1400 + 2000 = 3400 ms. The next line is
    // scheduled after this one is said, which keeps their order.
    this.life.after(1400 + line[1].length * 40, () => {
      const [nick, text, toAnswer] = line;
      this.say(channel, nick, text);
      if (toAnswer) this.awaited.set(channel, { nick, text: toAnswer });
      this.playLines(channel, rest);
    });
  }

  private memoryOf(nick: string): TalkMemory {
    const memory = this.memories.get(nick) ?? { flags: [], told: {} };
    this.memories.set(nick, memory);
    return memory;
  }

  private answerOf(member: Member, text: string): string {
    const memory = this.memoryOf(member.nick);
    // Tries the topic's next text, then the last text again if the topic is lasting, then a reply
    // meant for questions, and at last a general reply.
    const [topic] = chooseTopics<SmallTopic>(topicsOf(member), memory, text, { most: 1 });
    const told = (topic && tellTopic(topic, memory).text) ?? (topic?.lasting ? topic.say.at(-1) : undefined);
    if (told !== undefined) return told;
    const { questions } = manners[member.nick] ?? {};
    return isQuestion(text) && questions
      ? cycled(questions, memory, 'questions')
      : nextText(member.replies, memory, 'replies');
  }

  /** Whoever is called by name answers, else whoever knows the subject, else somebody. */
  hear(place: string, text: string): void {
    const tab = this.app.tabs[place];
    if (!tab) return;
    // Holds back new scenes for 20 seconds; a scene that is already playing goes on.
    this.quietUntil.set(place, Date.now() + 20_000);
    if (/^!\s*(анекдот|joke)/i.test(text)) {
      this.life.after(900, () => this.app.postJoke());
      return;
    }
    const awaited = this.awaited.get(place);
    // Forgotten even if it goes unused below, so a question waits for one message and no more.
    this.awaited.delete(place);
    // The nick is taken out first because it is in Latin letters itself: "Mishka ok" would pass
    // for a sentence, while " ok" does not.
    const isUnderstood = (nick: string) => speaksEnglish({ nick }) || !isEnglishSentence(text.replace(nick, ''));
    if (awaited && !isQuestion(text) && isUnderstood(awaited.nick)) {
      this.life.after(2000, () => this.say(place, awaited.nick, awaited.text));
      return;
    }
    const isPrivate = tab.type === 'private';
    const listed = tab.nicks.flatMap((nick) => everybody.get(bare(nick)) ?? []);
    const present = isPrivate ? listed : (channels[place]?.members ?? anywhere);
    const called = listed.find(({ nick }) => text.toLowerCase().includes(nick.toLowerCase()));
    if (isPrivate && present.length === 0) {
      this.life.after(1500, () => this.app.addLine(place, { type: 'system', text: t('relaycove.left', place) }));
      return;
    }
    // English on another channel with nobody called: one random person answers with a line from
    // forEnglish.
    const isLost = !isPrivate && place !== englishChannel && isEnglish(text) && !called;
    const speakers = called
      ? [called]
      : isLost
        ? shuffled(Math.random, present).slice(0, 1)
        : this.whoKnows(present, text);
    speakers.forEach((speaker, index) => {
      // The words are chosen now and said later, so the memory has moved on before the next
      // message is heard. The lines for English are counted by place, so different people continue
      // one sequence.
      const words =
        isLost || !isUnderstood(speaker.nick)
          ? cycled(forEnglish, this.memoryOf(place), 'english')
          : this.answerOf(speaker, text);
      // The second speaker waits 2600 ms more: with 30 characters, 1500 + 2600 + 1200 = 5300 ms.
      this.life.after(1500 + index * 2600 + words.length * 40, () => this.say(place, speaker.nick, words));
    });
  }

  /** One or two of those who have something to say about it; failing them, anybody. */
  private whoKnows(present: readonly Member[], text: string): Member[] {
    // A topic whose texts are used up no longer counts as knowledge unless it is lasting.
    // Shuffling first varies which two are taken.
    const knowing = shuffled(Math.random, present).filter((member) => {
      const memory = this.memoryOf(member.nick);
      return chooseTopics<SmallTopic>(topicsOf(member), memory, text, { most: 1 }).some(
        (topic) => topic.lasting || (memory.told[topicKey(topic)] ?? 0) < topic.say.length,
      );
    });
    return knowing.length > 0 ? knowing.slice(0, 2) : shuffled(Math.random, present).slice(0, 1);
  }
}
