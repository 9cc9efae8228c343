function written(address: string): string {
  try {
    return new URL(address).href;
  } catch {
    return address;
  }
}

/** Phones write an address anew before they go there: a space becomes "%20", an "é" "%C3%A9". */
export const isSameAddress = (one: string, other: string): boolean => written(one) === written(other);
