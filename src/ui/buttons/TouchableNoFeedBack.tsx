import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

/**
 * What can be pressed without looking so. An area that only closes the keyboard needs no role, and then isn't in the way
 * of keys and screen readers; what does more says by its `accessibilityRole` what it is.
 */
export const TouchableNoFeedBack = (props: TouchableWithoutFeedbackProps) => {
  const isNamed = props.accessibilityRole !== undefined || props.role !== undefined;
  return <TouchableWithoutFeedback accessible={isNamed} focusable={isNamed} {...props} />;
};
