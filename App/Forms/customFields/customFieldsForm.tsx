import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { defineForm } from '../defineForm';
import { FormItemWrapper } from '../FormItemWrapper';
import { dynamicGPLCompose } from './dynamicGPLCompose';

/** The form of a company's own fields alone, which it takes as its property `fields`. */
export const customFieldsForm = defineForm<Record<string, any>>()({
  composeGpl: dynamicGPLCompose,
  fields: [],
  render: (fields, renderField) => (
    <View style={styles.group}>
      {fields.map((field, index) => (
        <FormItemWrapper key={field.name} index={index}>
          {renderField(field)}
        </FormItemWrapper>
      ))}
    </View>
  ),
});

const styles = StyleSheet.create({ group: { marginBottom: 10, backgroundColor: Colors.snow } });
