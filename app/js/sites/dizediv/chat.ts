/*
 * Keeps the talk of each chat room in the state and answers the hero from a table. What he says
 * goes into the current room, and a room with replies adds the next one at once, addressed to him.
 * One cursor serves all rooms and moves on only when a reply was given.
 */
import type { ChatLine, GameState } from './records.ts';
import { saveState } from './state.ts';
import { CHAT_CHANNELS } from './tables/chat.ts';

const longest = 140;
const keptLines = 24;

export const roomOf = ({ chatRoom }: GameState): string =>
  Object.hasOwn(CHAT_CHANNELS, chatRoom) ? chatRoom : 'square';

function chatLine(state: GameState, room: string, line: ChatLine): void {
  // Only the newest 24 lines of a room stay.
  state.chat[room] = [...(state.chat[room] ?? []), line].slice(-keptLines);
}

export function enterRoom(state: GameState, room: string): boolean {
  if (!Object.hasOwn(CHAT_CHANNELS, room)) return false;
  state.chatRoom = room;
  saveState(state);
  return true;
}

export function sayInChat(state: GameState, said: string): boolean {
  const room = roomOf(state);
  const text = [...said.replace(/\p{C}/gu, '').trim()].slice(0, longest).join('');
  if (!text) return false;
  const { handle } = state.hero;
  chatLine(state, room, { author: handle, text, isOwn: true });
  const { replies } = CHAT_CHANNELS[room]!;
  if (replies.length) {
    const reply = replies[state.chatReplyCursor % replies.length]!;
    const text = `${handle}, ${reply.text.charAt(0).toLowerCase()}${reply.text.slice(1)}`;
    chatLine(state, room, { author: reply.author, text });
    state.chatReplyCursor++;
  }
  saveState(state);
  return true;
}
