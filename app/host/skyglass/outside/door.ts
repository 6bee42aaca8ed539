import type { LookupAddress } from 'node:dns';
import { lookup } from 'node:dns/promises';
import { BlockList, isIP, type LookupFunction } from 'node:net';
import { networkInterfaces } from 'node:os';
import { isPrivateIp, withoutBrackets } from './addresses.ts';

/**
 * The one way out to other machines. A host's name is looked up once, and whoever wants to connect uses just the
 * addresses that were judged then: a second look-up could give others.
 */
export interface Door {
  find(host: string, port: number): Promise<readonly LookupAddress[]>;
}

interface DoorOptions {
  readonly lookUp?: (name: string) => Promise<LookupAddress[]>;
  /** Lets tests reach a server of their own. */
  readonly isOpenFor?: (address: string, port: number) => boolean;
}

const lookUpAll = (name: string) => lookup(name, { all: true });

export function openDoor({ lookUp = lookUpAll, isOpenFor = () => false }: DoorOptions = {}): Door {
  return {
    async find(host, port) {
      const name = withoutBrackets(host);
      const family = isIP(name);
      const addresses = family ? [{ address: name, family }] : await lookUp(name);
      const isForbidden = ({ address }: LookupAddress) =>
        !isOpenFor(address, port) && (isPrivateIp(address) || isNextToUs(address));
      if (addresses.length === 0 || addresses.some(isForbidden)) {
        throw new Error('Шлюз открывает только адреса общедоступной сети');
      }
      return addresses;
    },
  };
}

/** This machine by its public addresses, and what stands on the same wire: a home network of IPv6 has no private ones. */
function isNextToUs(address: string): boolean {
  const near = new BlockList();
  for (const { address: own, cidr, family } of Object.values(networkInterfaces()).flatMap((list) => list ?? [])) {
    if (family === 'IPv4') near.addAddress(own);
    else near.addSubnet(own, Math.max(48, Number(cidr?.split('/')[1] ?? 128)), 'ipv6');
  }
  return near.check(address, isIP(address) === 6 ? 'ipv6' : 'ipv4');
}

/** Answers a socket that asks for addresses with those that were found. */
export function answerWith(addresses: readonly LookupAddress[]): LookupFunction {
  return (_name, { all }, done) => {
    if (all) return done(null, [...addresses]);
    const { address, family } = addresses[0]!;
    done(null, address, family);
  };
}
