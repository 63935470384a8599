// A shop's business data.
import type { Check } from '@/common/page/forms'
import { $_mobilePhoneFormat } from '@/common/values/text'
import type { OcrResult } from '@/services/onboarding'
import { blankFields, fillRecognised, recognisedDay, type DocumentFields } from './fields'

const common = [
  'name',
  'company_industry',
  'credentials',
  'start_date',
  'end_date',
  'province_id',
  'city_id',
  'area_id',
  'address',
  'contact_name',
  'tel',
  'email',
  'photo1',
  'photo3',
  'photo4',
  'photoimg5',
  'licenseocrimg',
] as const

const ofCompany = [
  'dealin_type',
  'reg_province_id',
  'reg_city_id',
  'reg_area_id',
  'reg_address',
  'company_type',
  'license_type',
  'shortname',
  'photo5',
  'legal_name',
  'legal_credentials_type',
  'legal_credentials',
  'legal_start_date',
  'legal_end_date',
  'legal_photo_z',
  'legal_photo_f',
] as const

export const blankMicroIdentity = () => blankFields(...common, 'photo2')
export const blankLicensedIdentity = () => ({ ...blankFields(...common, ...ofCompany), dealin_type: '1' })

type MicroIdentity = ReturnType<typeof blankMicroIdentity>
type LicensedIdentity = ReturnType<typeof blankLicensedIdentity>

const premises = { photo3: 'photoimg3', photo4: 'photoimg4' }
export const microPictures = { ...premises, photo1: 'idcardocrimg1', photo2: 'idcardocrimg2' }
export const licensedPictures = {
  ...premises,
  photo5: 'photoimg5',
  photo1: 'licenseocrimg',
  legal_photo_z: 'idcardocrimg1',
  legal_photo_f: 'idcardocrimg2',
}

export const ownerDocument: DocumentFields = {
  front: 'photo1',
  back: 'photo2',
  name: 'contact_name',
  number: 'credentials',
  start: 'start_date',
  end: 'end_date',
}
export const legalDocument: DocumentFields = {
  front: 'legal_photo_z',
  back: 'legal_photo_f',
  name: 'legal_name',
  number: 'legal_credentials',
  start: 'legal_start_date',
  end: 'legal_end_date',
}

/** Gives what takes each licence that is read. A name that was read before gives way, as all else does; a typed one stays. */
export function licenceReader() {
  let formerName = ''
  return (form: LicensedIdentity, { no, address, start, time_type, name = '' }: OcrResult) => {
    if (name && (!form.name || form.name === formerName)) form.name = formerName = name
    fillRecognised(form, {
      credentials: no,
      reg_address: address,
      start_date: recognisedDay(start),
      end_date: recognisedDay(time_type),
    })
  }
}

const contactChecks = ({ tel, email }: MicroIdentity | LicensedIdentity): Check[] => [
  [$_mobilePhoneFormat(tel), '请输入正确的手机格式'],
  [email, '请输入邮箱'],
]

const premisesChecks = (form: MicroIdentity | LicensedIdentity): Check[] => [
  // An area that was never chosen may come as "0".
  [+form.province_id !== 0, '请选择经营地区'],
  [form.address, '请输入经营详细地址'],
  [form.photo3, '请上传门头照'],
  [form.photo4, '请上传店铺环境照'],
]

export const microChecks = (form: MicroIdentity): Check[] => [
  [form.company_industry, '请选择经营类目'],
  [form.contact_name, '请输入姓名'],
  [form.tel, '请输入手机号'],
  ...contactChecks(form),
  [form.photo1, '请选择上传身份证照片正面'],
  [form.photo2, '请选择上传身份证照片反面'],
  [form.credentials, '请输入证件号'],
  [form.start_date, '请选择证件有效期开始时间'],
  [form.end_date, '请选择证件有效期结束时间'],
  [form.name, '请输入店铺名称'],
  ...premisesChecks(form),
]

export const licensedChecks = (form: LicensedIdentity): Check[] => [
  [form.company_type, '请选择公司类型'],
  [form.company_industry, '请选择经营类目'],
  [form.name, '请输入公司名称'],
  [form.photo1, '请上传营业执照'],
  [form.license_type, '请选择营业执照类型'],
  [form.credentials, '请输入营业执照编号'],
  [form.start_date, '请选择营业起始日期'],
  [form.end_date, '请选择营业截止日期'],
  [+form.reg_province_id !== 0, '请选择营业执照注册地区'],
  [form.reg_address, '请输入详细地址'],
  [form.legal_credentials_type, '请选择法人证件类型'],
  [form.legal_photo_z, '请选择上传法人身份证照片正面'],
  [form.legal_photo_f, '请选择上传法人身份证照片反面'],
  [form.legal_name, '请输入法人姓名'],
  [form.legal_credentials, '请输入法人证件号'],
  [form.legal_start_date, '请选择证件有效期开始时间'],
  [form.legal_end_date, '请选择证件有效期结束时间'],
  [form.shortname, '请输入商户简称'],
  [form.contact_name, '请输入联系人姓名'],
  [form.tel, '请输入联系人手机号'],
  ...contactChecks(form),
  ...premisesChecks(form),
  [form.photo5, '请上传收银台/财务室照片'],
]
