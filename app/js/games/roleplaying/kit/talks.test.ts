import { expect, test } from 'vitest';
import { readTalks } from './talks.ts';

const readReply = (words: string) => {
  const [, label, to] = /^(.*?) ?=> (\w+)$/.exec(words) ?? [];
  return to === undefined ? undefined : { label, to };
};

test('answers are read as the game writes them, with words or without', () => {
  const { door } = readTalks('=== door\n-> hi\n# hi\nWho is it?\n@cat Me.\n* Nobody => end\n* => hi', readReply);
  const { cont, replies } = door!.nodes.hi!;
  expect([replies, door!.nodes[cont!]]).toEqual([
    [],
    {
      who: 'cat',
      text: 'Me.',
      acts: [],
      replies: [
        { label: 'Nobody', to: 'end' },
        { label: '', to: 'hi' },
      ],
    },
  ]);
});

test.each(['* Nobody', '? locked', '# hi', '@cat'])('%s is an error that names its place', (line) => {
  expect(() => readTalks(`=== door\n# hi\n${line}`, readReply)).toThrow(`talk door: ${line}`);
});
