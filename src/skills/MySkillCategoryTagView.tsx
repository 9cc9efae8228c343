import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { readableOn } from '../core/theme/readableOn';
import { AppTag } from '../ui/AppTag';
import { TextType } from '../ui/AppText';
import { MySkillsProgramCategories } from './MySkillsProgramCategories';

interface MySkillCategoryTagViewProps {
  programCategoryName: string;
  /** It lies on a dark picture. */
  fromAppHeader?: boolean;
  /** Meta skills look like mindsets; without it like functional skills. */
  isMetaMindset?: boolean;
}

const { MINDSET, LEADERSHIP_SKILLS, DIGITAL_TOOLS, META } = MySkillsProgramCategories;

/** The text, the ground, and the ground on a picture. */
function colorsOf(category: string) {
  const { Theme } = CurrentTheme;
  switch (category) {
    case MINDSET:
      return [Theme.PEER_COLOR, Theme.MYSKILLMINDSETBG, Theme.MYSKILLMINDSETBGALPHA1];
    case LEADERSHIP_SKILLS:
      return [Theme.MANAGER_COLOR, Theme.MYSKILLLEADERSHIPSKILLBG, Theme.MYSKILLLEADERSHIPSKILLBGALPHA1];
    case DIGITAL_TOOLS:
      return [Theme.MYSKILLDIGITALTOOL, Theme.MYSKILLDIGITALTOOLSBG, Theme.MYSKILLDIGITALTOOLSBGALPHA1];
    default:
      return [Theme.SELF_COLOR, Theme.MYSKILLFUNCTIONALSKILLBG, Theme.MYSKILLFUNCTIONALSKILLBGALPHA1];
  }
}

/** The category of a skill, by its colour. */
export function MySkillCategoryTagView(props: MySkillCategoryTagViewProps) {
  const { programCategoryName, fromAppHeader = false, isMetaMindset = false } = props;
  const isMindset = isMetaMindset && programCategoryName === META;
  const [text, ground, groundOnPicture] = colorsOf(isMindset ? MINDSET : programCategoryName);
  return (
    <AppTag
      text={programCategoryName}
      textType={TextType.XSMEDIUM}
      textStyle={{ color: fromAppHeader ? readableOn(groundOnPicture) : text }}
      ctrStyle={[styles.tag, { backgroundColor: fromAppHeader ? groundOnPicture : ground }]}
    />
  );
}

const styles = AppStyleSheet.create({
  tag: {
    justifyContent: 'center',
    minWidth: 120,
    height: 20,
    marginTop: 6,
    paddingVertical: 0,
    paddingHorizontal: 6,
    borderRadius: 3.17,
  },
});
