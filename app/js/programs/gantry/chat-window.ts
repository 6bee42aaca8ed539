/*
 * Shows a chat with one friend and keeps what was said in talks, which outlives the window. say
 * records a line and shows it, while show only draws, so the old lines can be replayed without
 * being stored twice. Answers come after a delay that is bound to the window; one cut off by
 * closing is made up for at the next opening.
 */
import './gantry.css';
import { make } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { answerOf, friends, greetingOf } from './friends.ts';
import { settings } from './store.ts';

/** What was said to whom since the machine was switched on. */
const talks = new Map<string, [who: string, text: string][]>();

export function openChat(name: string): void {
  const chat = winManager.createWindow({
    id: `gantry_chat_${name}`,
    icon: 'gantry',
    width: 300,
    height: 260,
  });
  // A window that is open already has its contents and listeners, so it is only brought back.
  if (chat.body.firstChild) return;
  showInLanguage(chat.life, () => winManager.setTitle(chat.id, t('gantry.chat', name)));
  const said = make('div', 'gantry-said');
  const line = make('input', 'field');
  line.maxLength = 200;
  chat.body.append(make('div', 'gantry-chat', said, line));
  line.focus();

  const talk = talks.get(name) ?? [];
  talks.set(name, talk);
  const say = (who: string, text: string) => {
    talk.push([who, text]);
    show(who, text);
  };
  const show = (who: string, text: string) => {
    said.append(make('div', '', make('b', who === settings.account ? 'is-me' : '', `${who}: `), text));
    said.scrollTop = said.scrollHeight;
  };
  // Asked anew each time, since friends come and go by the hour.
  const isThere = () =>
    friends().some((friend) => friend.name === name && (friend.status === 'online' || friend.status === 'game'));
  let toldAbsent = false;
  const answer = (text: string) =>
    chat.life.after(900 + text.length * 45, () => {
      say(name, text);
      window.soundSys?.playClick();
    });
  line.addEventListener('keydown', (event) => {
    const text = line.value.trim();
    if (event.key !== 'Enter' || !text) return;
    say(settings.account, text);
    line.value = '';
    if (isThere()) answer(answerOf(name, text));
    else if (!toldAbsent) {
      toldAbsent = true;
      say('Gantry', t('gantry.absent', name));
    }
  });
  for (const [who, text] of talk) show(who, text);
  // Notices from the store are skipped, so a message left for an absent friend still counts as the
  // last word.
  const last = talk.findLast(([who]) => who !== 'Gantry');
  if (!isThere()) return;
  if (!last) answer(greetingOf(name));
  else if (last[0] === settings.account) answer(answerOf(name, last[1])); // It was read in the meantime.
}
