/*
 * Holds a conversation with one of the scripted friends. A line sent with Enter is shown at once,
 * and the reply from `answerOf` follows after a pause as if it were being typed. Presence is
 * looked up anew for each message, so a friend may leave in the middle of a chat.
 */
import './gantry.css';
import { make } from '../../shell/controls/make.ts';
import { winManager } from '../../shell/windows.ts';
import { answerOf, friends, greetingOf } from './friends.ts';
import { settings } from './store.ts';

export function openChat(name: string): void {
  const chat = winManager.createWindow({
    id: `gantry_chat_${name}`,
    title: `${name} - разговор`,
    icon: 'gantry',
    width: 300,
    height: 260,
  });
  // The id contains the name, so each friend has one window; an open one keeps its conversation.
  if (chat.body.firstChild) return;
  const said = make('div', 'gantry-said');
  const line = make('input', 'field');
  line.maxLength = 200;
  chat.body.append(make('div', 'gantry-chat', said, line));
  line.focus();

  const say = (who: string, text: string) => {
    said.append(make('div', '', make('b', who === settings.account ? 'is-me' : '', `${who}: `), text));
    said.scrollTop = said.scrollHeight;
  };
  const isThere = () => friends().some((friend) => friend.name === name && friend.status !== 'offline');
  let turn = 0;
  // Longer replies take longer: 20 characters wait 900 + 20 * 45 = 1800 milliseconds. Closing the
  // chat cancels those still pending.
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
    // `turn` counts every message sent, answered or not. The offline notice therefore appears only
    // if the very first message finds nobody there.
    if (isThere()) answer(answerOf(name, text, turn++));
    else if (turn++ === 0) say('Gantry', `${name} не в сети и увидит сообщение позже.`);
  });
  if (isThere()) answer(greetingOf(name));
}
