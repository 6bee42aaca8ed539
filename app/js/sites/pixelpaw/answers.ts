import { type Answer, isCross } from '#kits/sites/answers.ts';

/** The club answers within a day, mostly when there is washing-up. */
export const clubAnswers: readonly Answer[] = [
  {
    words: /[а-яё]{3}/i,
    author: 'Clara',
    text: 'Привет! Mrs. Platt has got the dictionary out. It says you are either delighted or a delegate. Both are welcome.',
  },
  { words: /\bding\b|дзинь/i, author: 'Hugh', text: 'DING. (Sorry. It is a club rule.)' },
  { words: /katya|ice cream/i, author: 'Hugh', text: 'The ice cream got as far as Dover. We are sending another one.' },
  { words: /terry|snooker/i, author: 'Terry', text: 'Good evening.' },
  {
    words: /biscuit|cake|\btea\b/i,
    author: 'Hugh, Vice President (Biscuits)',
    text: 'You have used the word. I am now responsible for you.',
  },
  {
    words: /\bhand\b|\bwav|ending|sixteen|\b16\b/i,
    author: 'Clara',
    text: 'We have eleven theories and one of them is Nan’s. Hers is the best and there is no hand in it.',
  },
  {
    words: /coin|ten pence|\b10p\b|arcade|machine/i,
    author: 'Becky',
    text: 'I left ten pence at the baths. Next week there were two. I am not saying anything.',
  },
  {
    words: /\bsad\b|lonel|\bcr(?:y|ied)|\bmiss\b/i,
    author: 'Mrs. Platt',
    text: 'Put a cardigan on, dear, and then put episode one on. In that order.',
  },
  {
    words: /love|great|\bbest\b|brilliant|\bcool\b|\bnice\b|thank/i,
    author: 'Clara',
    text: 'I read this down the stairs to Mum. She said “well, that’s nice”, which is the highest one.',
  },
  {
    words: /\?/,
    author: 'Clara',
    text: 'We voted on it. Four said yes, four said no, and Hugh was in the loo.',
  },
  { author: 'Hugh', text: 'You are a member now! You do not have to do anything. Maybe draw an ear.' },
  { author: 'Clara', text: 'We said we answer in a day. This was quicker because I am meant to be washing up.' },
  { author: 'Mrs. Platt', text: 'I have printed this and put it on the fridge, next to the one from the vicar.' },
  {
    words: isCross,
    author: 'Clara',
    text: 'Oh dear. I showed Mum and she said “well, somebody had to”. Which bit was it? We can be sorry about that bit properly.',
  },
  {
    words: isCross,
    author: 'Mrs. Platt',
    text: 'I did not take to it either until the third one, dear. Have a biscuit and tell me what is wrong.',
  },
  { author: 'Becky', text: 'I read this at the baths. It is a bit wet now but you can still see what you mean.' },
];
