import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';
import { QuizQuestionContentItem } from './QuizQuestionContentItem';

const FIELD_END = '♩';
const ELEMENT_END = '═';
const [OBJECT, OBJECT_END] = ['❪', '❫'];
const [ARRAY, ARRAY_END] = ['╠', '╣'];
const [STRING, NUMBER, BOOLEAN, DATE] = ['∁', '∏', '◎', '◴'];
const NULL = '⚬';
const FIRST_CLASS_CODE = '♀';
const TRANSIENT = 'tr_';

const RESTRICTED = new RegExp(
  `[${FIELD_END}${ELEMENT_END}${OBJECT}${OBJECT_END}${ARRAY}${ARRAY_END}` +
    `${STRING}${NUMBER}${BOOLEAN}${DATE}${NULL}${FIRST_CLASS_CODE}]`,
  'g',
);
const DECIMAL = /^(NaN|-?Infinity|[+-]?\d+(\.\d*)?([eE][+-]?\d+)?)$/;

const readableClasses: Record<string, (() => object) | undefined> = {
  'Brannoch.model.quiz.MultipleChoiceQuestion': () => new MultipleChoiceQuestion(),
  'Brannoch.model.quiz.QuizQuestionContentItem': () => new QuizQuestionContentItem(),
};

/** Class codes by class name when writing, class names by code when reading. */
type ClassIndex = Map<string, string>;

/** The stored fields of an object, in the order of the text. */
const fieldsOf = (object: object) =>
  Object.entries(object)
    .filter(([name, value]) => typeof value !== 'function' && !name.startsWith(TRANSIENT))
    .sort(([one], [other]) => (one < other ? -1 : 1));

function getClassName(value: any): string {
  // A class's own name may have been shortened in the build.
  return value?.getConstructor?.() || value?.constructor?.name || '';
}

function inField(value: any, codes: ClassIndex): string {
  if (value === undefined) return '';
  if (value === null) return NULL;
  if (typeof value === 'boolean') return value ? '1' : '0';
  if (value instanceof Date) return String(value.getTime());
  return typeof value === 'object' ? serNoVersion(value, codes) : String(value);
}

function serNoVersion(value: any, codes: ClassIndex): string {
  if (Array.isArray(value)) {
    const elements = value.map((element) => (element == null ? NULL : serNoVersion(element, codes)));
    return `${ARRAY}${elements.join(ELEMENT_END)}${ARRAY_END}`;
  }
  const className = getClassName(value);
  if (!className) throw new Error(`Unable to get the 'class name' of object ${String(value)}`);
  const tag = { String: STRING, Number: NUMBER, Boolean: BOOLEAN, Date: DATE }[className];
  if (tag) return `${tag}${FIELD_END}${inField(value, codes)}`;

  const fields = fieldsOf(value).map(([, field]) => inField(field, codes));
  const code = codes.get(className) ?? String.fromCharCode(FIRST_CLASS_CODE.charCodeAt(0) + codes.size);
  codes.set(className, code);
  return `${OBJECT}${code}${FIELD_END}${fields.join(FIELD_END)}${OBJECT_END}`;
}

/** Goes through a text piece by piece. What is in brackets stays together. */
class DeserHelper {
  private at: number;

  constructor(
    private readonly text: string,
    start = 0,
  ) {
    this.at = start;
  }

  advanceField = () => this.advance(FIELD_END);
  advanceArrayElement = () => this.advance(ELEMENT_END);
  rest = () => this.text.slice(this.at);

  /** The text up to the next separator; undefined at the end. */
  private advance(separator: string): string | undefined {
    const { text, at: start } = this;
    if (start >= text.length) return undefined;
    let depth = 0;
    let end = start;
    for (; end < text.length; end++) {
      const character = text[end];
      if (character === separator && depth === 0) break;
      if (character === OBJECT || character === ARRAY) depth++;
      else if (character === OBJECT_END || character === ARRAY_END) depth--;
    }
    this.at = end + 1;
    return text.slice(start, end);
  }
}

function readNumber(text: string): number {
  if (!DECIMAL.test(text)) throw new Error(`Not a number: "${text}"`);
  return Number(text);
}
const readDate = (text: string) => new Date(Number.parseInt(text, 10));

function readArray(text: string, names: ClassIndex): unknown[] {
  const elements = new DeserHelper(text);
  const values: unknown[] = [];
  for (let element = elements.advanceArrayElement(); element; element = elements.advanceArrayElement()) {
    const isBareTag = [STRING, NUMBER, BOOLEAN].includes(element);
    const whole = isBareTag ? `${element}${FIELD_END}${elements.advanceArrayElement() ?? ''}` : element;
    values.push(readValue(whole, names));
  }
  return values;
}

/** `initial` is what a new object has in this field; it also decides the field's kind. */
function readField(text: string | undefined, initial: unknown, names: ClassIndex): unknown {
  const kind = initial instanceof Date ? 'date' : typeof initial;
  if (text === undefined) return kind === 'object' ? initial : kind === 'boolean' ? false : null;
  if (text === '') return undefined;
  if (text === NULL) return null;
  try {
    if (kind === 'string') return text;
    if (kind === 'number') return readNumber(text);
    if (kind === 'boolean') return text === '1';
    return kind === 'date' ? readDate(text) : readValue(text, names);
  } catch {
    return initial;
  }
}

function readValue(text: string, names: ClassIndex): unknown {
  if (text.startsWith(ARRAY)) return readArray(text.slice(1, -1), names);
  const fields = new DeserHelper(text.startsWith(OBJECT) ? text.slice(1, -1) : text);
  const tag = fields.advanceField();
  if (tag === undefined) throw new Error('The text holds no value');
  if (tag === BOOLEAN) return fields.advanceField() === '1';
  if ([STRING, NUMBER, DATE].includes(tag)) {
    const field = fields.advanceField();
    if (field === undefined) return null;
    return tag === STRING ? field : tag === NUMBER ? readNumber(field) : readDate(field);
  }
  const className = names.get(tag);
  if (className === undefined) return null;
  const object = readableClasses[className]?.();
  if (!object) return undefined;
  for (const [name, initial] of fieldsOf(object)) {
    Object.assign(object, { [name]: readField(fields.advanceField(), initial, names) });
  }
  return object;
}

/** The compact text form in which the platform stores and sends quiz questions. */
export const Serializer = {
  fieldSeparator: FIELD_END,
  PREFIX_FOR_TRANSIENT_PROPS: TRANSIENT,
  getClassName,

  /** Nothing is escaped: texts go through `removeRestrictedCharacters` first. */
  serialize(value: unknown): string {
    const codes: ClassIndex = new Map();
    const body = serNoVersion(value, codes);
    const classes = [...codes].sort(([one], [other]) => (one < other ? -1 : 1));
    const index = classes.flatMap(([name, code]) => [code, name]);
    return ['1', codes.size, ...index, body].join(FIELD_END);
  },

  /** Returns null or undefined for an object of an unknown class. Throws when there is no value to read. */
  deSerialize(text: string): unknown {
    const version = `1${FIELD_END}`;
    const head = new DeserHelper(text, version.length);
    const names: ClassIndex = new Map();
    const count = Number.parseInt(head.advanceField() ?? '', 10) || 0;
    for (let index = 0; index < count; index++) {
      const [code, name] = [head.advanceField(), head.advanceField()];
      // Stop at the end of the text, in case the count is too high.
      if (code === undefined || name === undefined) break;
      names.set(code, name);
    }
    return readValue(head.rest(), names);
  },

  removeRestrictedCharacters: (text: string) => text.replace(RESTRICTED, ''),
};
