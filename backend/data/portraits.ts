import { crew } from './crew.ts';

type Hair = 'short' | 'long' | 'bun' | 'curly' | 'scarf';

interface Look {
  skin: string;
  hair: string;
  style: Hair;
  shirt: string;
  hasBeard?: boolean;
  hasGlasses?: boolean;
}

const skins = ['#F4CFB2', '#E3AE86', '#B97A50', '#7A4B2E'];
const hairs = ['#2B211D', '#6B4226', '#D9A65B', '#A3A7AB', '#A8452B'];
const shirts = ['#0B6E8F', '#C8553D', '#3E7C59', '#5B4B8A', '#E0A030'];

const look = (skin: number, hair: number, style: Hair, shirt: number, ...more: string[]): Look => ({
  skin: skins[skin],
  hair: hairs[hair],
  style,
  shirt: shirts[shirt],
  hasBeard: more.includes('beard'),
  hasGlasses: more.includes('glasses'),
});

const looks: Record<string, Look> = {
  mila: look(0, 2, 'long', 0),
  jonas: look(0, 1, 'short', 3, 'beard'),
  sofia: look(1, 0, 'bun', 1),
  henrik: look(0, 3, 'short', 2, 'glasses'),
  noor: look(1, 3, 'scarf', 0),
  tariq: look(2, 0, 'short', 4, 'beard'),
  elif: look(1, 0, 'long', 3),
  ana: look(2, 0, 'curly', 2),
  pavel: look(0, 1, 'short', 1),
  lukas: look(0, 2, 'short', 2),
  yara: look(2, 1, 'curly', 4),
  kofi: look(3, 0, 'short', 4),
  ingrid: look(0, 2, 'bun', 1, 'glasses'),
  wei: look(1, 0, 'short', 0),
  lars: look(0, 3, 'short', 3, 'beard'),
  astrid: look(0, 4, 'bun', 2),
  camille: look(1, 1, 'long', 1),
  diego: look(2, 0, 'short', 3, 'beard'),
  emma: look(0, 4, 'long', 4),
  samuel: look(3, 0, 'short', 0, 'glasses'),
  rosa: look(0, 1, 'curly', 4),
  timo: look(0, 2, 'short', 0, 'glasses'),
  nadia: look(2, 0, 'long', 1),
  olga: look(0, 3, 'bun', 3, 'glasses'),
  freya: look(0, 2, 'bun', 2),
  noemi: look(0, 1, 'long', 4),
};

const ofMen: Hair[] = ['short'];
const ofWomen: Hair[] = ['long', 'bun', 'curly'];

/** The hairstyles that go with the first name: any of them for somebody without an account. */
function hairstyles(userName: string): Hair[] {
  const member = crew.find((one) => one.userName === userName);
  if (member) return member.isMan ? ofMen : ofWomen;
  if (userName in looks) return looks[userName].style === 'short' ? ofMen : ofWomen;
  return [...ofMen, ...ofWomen];
}

function lookByNumber(userName: string, number: number): Look {
  const styles = hairstyles(userName);
  const more = styles === ofMen && number % 3 === 0 ? ['beard'] : [];
  return look(number % 4, (number >> 1) % 5, styles[number % styles.length], number % 5, ...more);
}

const behind: Record<Hair, string> = {
  short: '',
  long: '<path d="M66 104C60 40 180 40 174 104C176 150 184 176 172 188H68C56 176 64 150 66 104Z"/>',
  bun: '<circle cx="120" cy="40" r="22"/>',
  curly:
    '<g><circle cx="76" cy="92" r="26"/><circle cx="164" cy="92" r="26"/><circle cx="72" cy="124" r="20"/><circle cx="168" cy="124" r="20"/><circle cx="96" cy="62" r="27"/><circle cx="144" cy="62" r="27"/></g>',
  scarf: '<path d="M62 110C58 36 182 36 178 110C180 160 176 190 186 206H54C64 190 60 160 62 110Z"/>',
};

const fringe = '<path d="M74 104C66 44 174 44 166 104C160 84 146 76 120 76C94 76 80 84 74 104Z"/>';
const front: Record<Hair, string> = {
  short: fringe,
  long: '<path d="M74 108C68 46 172 46 166 108C158 86 138 80 108 74C98 86 82 92 74 108Z"/>',
  bun: fringe,
  curly: '<path d="M76 96C74 52 166 52 164 96C150 76 136 82 120 76C104 82 90 76 76 96Z"/>',
  scarf:
    '<path fill-rule="evenodd" d="M62 110C58 36 182 36 178 110C178 150 160 178 120 178C80 178 62 150 62 110ZM82 112C82 148 100 162 120 162C140 162 158 148 158 112C158 84 146 74 120 74C94 74 82 84 82 112Z"/>',
};

/** A drawn face. People who aren't in `looks` get their features by their number. */
export const portrait = (userName: string, number: number) =>
  draw(looks[userName] ?? lookByNumber(userName, number));

/** The face of somebody else with this account's first name. */
export const namesakePortrait = (userName: string, number: number) => draw(lookByNumber(userName, number));

function draw({ skin, hair, style, shirt, hasBeard, hasGlasses }: Look): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 240" width="240" height="240">
<rect width="240" height="240" fill="#fff"/><rect width="240" height="240" fill="${shirt}" opacity=".18"/>
<g fill="${hair}">${behind[style]}</g>
<path d="M28 240C30 196 66 182 98 178V150H142V178C174 182 210 196 212 240Z" fill="${shirt}"/>
<path d="M98 140H142V180C134 194 106 194 98 180Z" fill="${skin}"/>
<path d="M98 158C108 170 132 170 142 158V166C132 178 108 178 98 166Z" fill="#000" opacity=".1"/>
<ellipse cx="120" cy="114" rx="44" ry="50" fill="${skin}"/>
${hasBeard ? `<path d="M76 118C78 158 98 170 120 170C142 170 162 158 164 118C156 136 146 138 120 136C94 138 84 136 76 118Z" fill="${hair}"/>` : ''}
<g fill="${hair}">${front[style]}</g>
<g fill="#26201d"><circle cx="104" cy="114" r="4.5"/><circle cx="136" cy="114" r="4.5"/></g>
${hasGlasses ? '<g fill="none" stroke="#2b3a42" stroke-width="4"><circle cx="103" cy="114" r="14"/><circle cx="137" cy="114" r="14"/><path d="M117 112H123"/></g>' : ''}
<path d="M106 ${hasBeard ? 146 : 138}C113 ${hasBeard ? 153 : 147} 127 ${hasBeard ? 153 : 147} 134 ${hasBeard ? 146 : 138}" fill="none" stroke="${hasBeard ? '#fff' : '#8c3b32'}" stroke-width="4.5" stroke-linecap="round"/>
</svg>`;
}
