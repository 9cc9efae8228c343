import { type BackRule, pop } from '../../shell/navigation/headers/backRules';
import { HeaderClose } from '../../shell/navigation/headers/HeaderClose';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';

/** The screen first goes back inside its web page, and says so. */
const leaveCourse: BackRule = (props) => {
  const { backPress } = props.route.params ?? {};
  if (!backPress || backPress() === false) pop(props);
};

export const partnerCourseHeader = (props: ScreenProps) => {
  const { moduleName, name = '' } = props.route.params?.selectedModule ?? {};
  return {
    ...stackHeader({ back: leaveCourse, right: () => <HeaderClose onPress={() => pop(props)} /> })(props),
    title: moduleName || name,
  };
};
