import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

/**
 * An area that can be pressed without looking like a button. If it only closes the keyboard, leave out its role: keys
 * and screen readers then pass over it. If it does more, `accessibilityRole` must say what it is.
 */
export const TouchableNoFeedBack = (props: TouchableWithoutFeedbackProps) => {
  const isNamed = props.accessibilityRole !== undefined || props.role !== undefined;
  return <TouchableWithoutFeedback accessible={isNamed} focusable={isNamed} {...props} />;
};
