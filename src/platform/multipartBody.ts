export interface FormField {
  name: string;
  value: string;
}

// Escapes names as browsers do: a quote or a line break would end the name early.
const quoted = (text: string) => text.replace(/"/g, '%22').replace(/\r/g, '%0D').replace(/\n/g, '%0A');

/** The text before and after the file's bytes in a multipart body. */
export function multipartFrame(
  boundary: string,
  fields: FormField[],
  file: { fieldName: string; fileName: string; mimeType: string },
): { head: string; tail: string } {
  const texts = fields.map(
    ({ name, value }) =>
      `--${boundary}\r\nContent-Disposition: form-data; name="${quoted(name)}"\r\n\r\n${value}\r\n`,
  );
  const fileHead =
    `--${boundary}\r\nContent-Disposition: form-data; name="${quoted(file.fieldName)}"; ` +
    `filename="${quoted(file.fileName)}"\r\nContent-Type: ${file.mimeType.replace(/[\r\n]/g, '')}\r\n\r\n`;
  return { head: texts.join('') + fileHead, tail: `\r\n--${boundary}--\r\n` };
}
