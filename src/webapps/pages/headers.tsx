import { type BackRule, pop } from '../../shell/navigation/headers/backRules';
import { HeaderClose } from '../../shell/navigation/headers/HeaderClose';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';

/** `backPress` goes back inside the web page. Once it returns false, the screen closes. */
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
