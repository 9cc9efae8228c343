import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { readableOn } from '../core/theme/readableOn';
import { AppTag } from '../ui/AppTag';
import { TextType } from '../ui/AppText';
import { MySkillsProgramCategories } from './MySkillsProgramCategories';

interface MySkillCategoryTagViewProps {
  programCategoryName: string;
  /** The tag is on the dark picture of a page header. */
  fromAppHeader?: boolean;
  /** Draws "Meta Skills" in the colours of mindsets instead of those of functional skills. */
  isMetaMindset?: boolean;
}

const { MINDSET, LEADERSHIP_SKILLS, DIGITAL_TOOLS, META } = MySkillsProgramCategories;

/** The colours of the text, of the background, and of the background on a dark picture. */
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

/** A tag with the name of a skill's category, in the category's colour. */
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
