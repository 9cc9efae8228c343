/** Breaks a text between words into lines of at most this length: of so many characters, unless `lengthOf` measures. */
export function wrapText(text: string, most: number, lengthOf = (line: string) => line.length): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const line = `${lines.at(-1) ?? ''} ${word}`.trim();
    if (lines.length > 0 && lengthOf(line) <= most) lines[lines.length - 1] = line;
    else lines.push(word);
  }
  return lines;
}
