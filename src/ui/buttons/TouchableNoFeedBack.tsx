import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

/** What can be pressed without looking so, such as a whole area that closes the keyboard. */
export const TouchableNoFeedBack = (props: TouchableWithoutFeedbackProps) => <TouchableWithoutFeedback {...props} />;
