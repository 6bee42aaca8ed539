import type { Children } from './node.ts';

export function childrenOf(_discId: string): Children {
  return {};
}
