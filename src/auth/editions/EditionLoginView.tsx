import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { DefaultLoginView } from '../forms/DefaultLoginView';
import type { EditionLoginProps } from '../types';
import { editionLoginOf } from './editionLogins';

/** The running edition's sign-in form. The app stores' reviewers get the usual one. */
export function EditionLoginView(props: EditionLoginProps) {
  const { ENV } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  const login = editionLoginOf(props.isReviewVersion ? '' : ENV);
  return login ? login.render(props) : <DefaultLoginView {...props} />;
}
