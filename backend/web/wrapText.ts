/** Breaks a text between words into lines no longer than `most`: by default, in characters. */
export function wrapText(text: string, most: number, lengthOf = (line: string) => line.length): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const line = `${lines.at(-1) ?? ''} ${word}`.trim();
    if (lines.length > 0 && lengthOf(line) <= most) lines[lines.length - 1] = line;
    else lines.push(word);
  }
  return lines;
}
