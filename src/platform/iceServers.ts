/** Reads "stun:host" and "turn:name:password@host", with commas between. */
export const readIceServers = (list: string): RTCIceServer[] =>
  list
    .split(',')
    .filter(Boolean)
    .map((address) => {
      const [, way, username, credential, host] = /^(turns?:)([^:]+):(.+)@([^@]+)$/.exec(address) ?? [];
      return host ? { urls: [way + host], username, credential } : { urls: [address] };
    });
