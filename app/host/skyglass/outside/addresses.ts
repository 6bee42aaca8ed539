import { BlockList, isIP } from 'node:net';

const privateIpv4 = new BlockList();
const ranges = [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
  ['224.0.0.0', 3], // Groups, reserved ones, and everybody at once.
] as const;
for (const [address, prefix] of ranges) privateIpv4.addSubnet(address, prefix);

/** IPv6 addresses that stand for an IPv4 address: how they begin, and at which group it follows. */
const carriers = [
  { begin: [0, 0, 0, 0, 0, 0xffff], at: 6 },
  { begin: [0, 0, 0, 0, 0xffff, 0], at: 6 },
  { begin: [0x64, 0xff9b, 0, 0, 0, 0], at: 6 },
  { begin: [0x2002], at: 1 },
];

/** Whether the gateway must never contact this IP address; a name is none, and is judged by what it leads to. */
export function isPrivateIp(ip: string): boolean {
  const address = withoutBrackets(ip);
  const kind = isIP(address);
  if (kind === 4) return privateIpv4.check(address);
  return kind === 6 && isPrivateIpv6(readGroups(address));
}

export const withoutBrackets = (host: string): string => host.replace(/^\[(.*)\]$/, '$1');

function isPrivateIpv6(groups: number[]): boolean {
  const carrier = carriers.find(({ begin }) => begin.every((group, index) => groups[index] === group));
  if (carrier) {
    const inner = groups.slice(carrier.at, carrier.at + 2).flatMap((group) => [group >> 8, group & 255]);
    return privateIpv4.check(inner.join('.'));
  }
  const isTunnel = groups[0] === 0x2001 && groups[1] === 0; // Hides the real address from everybody's filters.
  const isInternet = groups[0]! >> 13 === 1; // 2000::/3: the rest is local, for groups, or belongs to nobody.
  return isTunnel || !isInternet;
}

function readGroups(address: string): number[] {
  const plain = new URL(`http://[${address.replace(/%.*/, '')}]`).hostname.slice(1, -1);
  const [first = [], last = []] = plain.split('::').map((part) =>
    part
      .split(':')
      .filter(Boolean)
      .map((group) => Number.parseInt(group, 16)),
  );
  return [...first, ...Array<number>(8 - first.length - last.length).fill(0), ...last];
}
