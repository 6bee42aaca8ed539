/*
 * Makes the described members act: a timer plays their scripted scenes, and what the user says
 * draws answers. For a newly opened channel gather sets the topic and the nicks, then starts a
 * first scene. For the user's words hear picks the speakers and answerOf picks what they say. Both
 * paths end in say, which fills in the user's nick and drops the line when disconnected. Maps by
 * channel keep a scene from starting over another or over the user's talk, and delays run on the
 * Lifetime handed in.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { chooseTopics, filled, nextText, type TalkMemory, tellTopic } from '../../lib/talk.ts';
import { anywhere, channels, type Member } from './channels.ts';
import { type AppRelaycove, bare } from './relaycove.ts';

const sceneEvery = 26_000;
const everybody = Object.values(channels).flatMap(({ members }) => members);

/** The people on the channels: they talk among themselves, and with the user. */
export class Company {
  private readonly app: AppRelaycove;
  private readonly life: Lifetime;
  private readonly memories = new Map<string, TalkMemory>();
  private readonly played = new Map<string, number>();
  private readonly playing = new Set<string>();
  /** While the user talks, the others let their own stories rest. */
  private readonly quietUntil = new Map<string, number>();

  constructor(app: AppRelaycove, life: Lifetime) {
    this.app = app;
    this.life = life;
    for (const name of Object.keys(app.tabs)) this.gather(name);
    life.every(sceneEvery, () => this.playScene());
  }

  private colorOf = (nick: string) => everybody.find((member) => member.nick === nick)?.color ?? '#606060';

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
    // An equal topic means the members have already come in, so joining again repeats neither the
    // announcement nor the nicks.
    if (!known || tab?.type !== 'channel' || tab.topic === known.topic) return;
    this.life.after(1200, () => {
      tab.topic = known.topic;
      this.app.addLine(channel, { type: 'system', text: `*** ChanServ changes topic to '${known.topic}'` });
      const newcomers = known.members.filter(({ nick }) => !tab.nicks.some((listed) => bare(listed) === nick));
      tab.nicks.push(...newcomers.map(({ nick }) => nick));
      if (channel === '#ru.quipstack') tab.nicks.push('@TovlinBot');
      this.app.view?.showTab();
    });
    this.life.after(4000, () => this.playScene(channel));
  }

  /** A conversation of the members, where the user looks or, failing that, anywhere. */
  private playScene(channel = this.liveliest()): void {
    if (!channel || !this.app.connected || document.hidden) return;
    if (this.playing.has(channel) || Date.now() < (this.quietUntil.get(channel) ?? 0)) return;
    const scenes = channels[channel]?.scenes ?? [];
    // The first scene is random, and later ones follow in order and wrap round. With six scenes
    // and a start at 4, the indexes are 4, 5, 0, 1.
    const times = this.played.get(channel) ?? Math.floor(Math.random() * scenes.length);
    this.played.set(channel, times + 1);
    this.playing.add(channel);
    this.playLines(channel, scenes[times % scenes.length] ?? []);
  }

  private liveliest(): string | undefined {
    const { tabs, activeTab } = this.app;
    const open = Object.keys(tabs).filter((name) => channels[name]);
    return open.includes(activeTab) ? activeTab : open[Math.floor(Math.random() * open.length)];
  }

  /**
   * Says one line, then calls itself with the rest. A line of 10 characters waits 1400 + 400 =
   * 1800 ms. The channel is released when the lines run out or its tab is gone; without that no
   * further scene could start there.
   */
  private playLines(channel: string, [line, ...rest]: readonly (readonly [string, string])[]): void {
    if (!line || !this.app.tabs[channel]) {
      this.playing.delete(channel);
      return;
    }
    this.life.after(1400 + line[1].length * 40, () => {
      this.say(channel, ...line);
      this.playLines(channel, rest);
    });
  }

  private answerOf({ nick, topics, replies }: Member, text: string): string {
    const memory = this.memories.get(nick) ?? { flags: [], told: {} };
    this.memories.set(nick, memory);
    const [topic] = chooseTopics(topics, memory, text, { most: 1 });
    return (topic && tellTopic(topic, memory).text) ?? nextText(replies, memory, 'replies');
  }

  /** Whoever is called by name answers, else whoever knows the subject, else somebody. */
  hear(place: string, text: string): void {
    const tab = this.app.tabs[place];
    if (!tab) return;
    this.quietUntil.set(place, Date.now() + 20_000);
    if (/^!\s*(анекдот|joke)/i.test(text)) {
      this.life.after(900, () => this.app.postJoke());
      return;
    }
    const present =
      tab.type === 'private' ? everybody.filter(({ nick }) => nick === place) : (channels[place]?.members ?? anywhere);
    const called = present.find(({ nick }) => text.toLowerCase().includes(nick.toLowerCase()));
    // An empty memory serves to test who knows the subject, so the members' own memories stay out
    // of it until answerOf is called for those who speak.
    const blank = { flags: [], told: {} };
    const knowing = present.filter(({ topics }) => chooseTopics(topics, blank, text, { most: 1 }).length > 0);
    const speakers = called ? [called] : knowing.length > 0 ? knowing.slice(0, 2) : this.somebody(present);
    if (tab.type === 'private' && speakers.length === 0) {
      this.life.after(1500, () =>
        this.app.addLine(place, { type: 'system', text: `*** ${place} отошёл и оставил окно открытым` }),
      );
      return;
    }
    // Words are chosen at once and only their delivery waits. With 20 characters each, the first
    // speaker comes after 2300 ms and the second after 4900 ms.
    speakers.forEach((speaker, index) => {
      const words = this.answerOf(speaker, text);
      this.life.after(1500 + index * 2600 + words.length * 40, () => this.say(place, speaker.nick, words));
    });
  }

  private somebody(present: readonly Member[]): Member[] {
    const speaker = present[Math.floor(Math.random() * present.length)];
    return speaker ? [speaker] : [];
  }
}
