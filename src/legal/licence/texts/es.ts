/*
 * Supplies the Spanish licence text in the same shape as the English one: an ordered list of
 * blocks, each made of string pieces with `links` values set between them where an address
 * belongs. The addresses come from the same `links` object that the English text uses, so changing
 * one there alters both languages, while a change of wording must be made in each file separately.
 * The array is built once at module load and involves no computation. Its blocks follow the
 * English order one for one, from the empty first block to section 40.
 */
import { links, type Wording } from '../../wording';

/**
 * Both arrays have 57 blocks, and a given index holds the same clause in each: index 12 is the
 * vulnerability-reporting paragraph, with five pieces and the same two links. The `Wording`
 * annotation checks types, not that the languages agree, so add, remove or move a block in both.
 * Section 40 makes the version in the language of acceptance the one that applies, unless local
 * law differs, so figures such as the 60 days in section 37 and cross-references must match the
 * English. «Software», «Dispositivo» and «Contenido» are defined in section 1 and keep their
 * capital where that meaning is intended.
 */
export const es: Wording = [
  [],
  ['CONTRATO DE LICENCIA DE USUARIO FINAL'],
  [
    'AVISO SOBRE LA RESOLUCIÓN DE CONFLICTOS. Este contrato se celebra entre usted y la empresa que figura como fabricante en su dispositivo y en su embalaje («nosotros» y «nuestro»). Si surge un desacuerdo, se aplica la sección 37: primero buscamos juntos una solución y solo después puede decidir un tribunal. Lea atentamente esa sección antes de aceptar.',
  ],
  [
    '1. OBJETO DEL CONTRATO. Este contrato comprende esta aplicación, el software que se ejecuta en su dispositivo de almacenamiento, los servicios en línea que conectan ambos y todas las actualizaciones e instrucciones que facilitemos para ellos, denominados en conjunto el «Software». «Dispositivo» es el dispositivo de almacenamiento nuestro que usa con el Software. «Contenido» son las fotos, vídeos, documentos y demás archivos que usted o sus invitados guarden en un Dispositivo o envíen mediante el Software. El Software se le concede bajo licencia, no se le vende. El Dispositivo cuenta con su propia garantía limitada.',
  ],
  [
    'AL TOCAR «ACEPTO», O AL INSTALAR O USAR EL SOFTWARE, USTED ACEPTA ESTE CONTRATO. ASIMISMO, CONFIRMA QUE HA LEÍDO NUESTRA DECLARACIÓN DE PRIVACIDAD EN ',
    links.privacyInCapitals,
    ' Y QUE CUMPLIRÁ NUESTRA POLÍTICA DE USO ACEPTABLE EN ',
    links.conductInCapitals,
    '.',
  ],
  [
    'SI NO ACEPTA ESTE CONTRATO, NO INSTALE NI USE EL SOFTWARE. EN TAL CASO, PUEDE DEVOLVER EL DISPOSITIVO AL COMERCIO DONDE LO ADQUIRIÓ, CONFORME A SUS CONDICIONES DE DEVOLUCIÓN Y A LA LEY APLICABLE A LA COMPRA.',
  ],
  [
    'Solo puede aceptar este contrato si tiene edad suficiente para obligarse contractualmente en su lugar de residencia. De lo contrario, un progenitor o tutor debe leerlo y aceptarlo por usted. Si usa el Software para una empresa u otra organización, acepta el contrato en su nombre y confirma estar facultado para ello; en ese caso, «usted» designa también a dicha organización.',
  ],
  [
    '2. SU LICENCIA. Mientras cumpla este contrato, puede instalar y usar el Software en los teléfonos, tabletas y ordenadores que posea o controle, y en su Dispositivo, para almacenar, ver, compartir y proteger su Contenido. Esta autorización es personal, gratuita y no exclusiva, y solo puede revocarse según la sección 23. Puede hacer una copia de seguridad del Software instalable. Nos reservamos todos los derechos que este contrato no le otorgue expresamente.',
  ],
  [
    '3. PRIVACIDAD. Para funcionar, el Software necesita cierta información sobre usted, su Dispositivo y su uso. Nuestra declaración de privacidad explica qué recopilamos, para qué, cuánto tiempo lo conservamos y qué opciones tiene. Puede consultarla en ',
    links.privacy,
    '. Su Contenido permanece en su Dispositivo. No lo examinamos, salvo que usted nos lo pida, por ejemplo al solicitar asistencia, o que la ley nos obligue.',
  ],
  [
    '4. USO ACEPTABLE. Usted responde de lo que usted y sus invitados hagan con el Software. Se compromete a cumplir nuestra política de uso aceptable, que forma parte de este contrato y puede consultarse en ',
    links.conduct,
    '. En particular, no use el Software para infringir la ley, perjudicar o acosar a otros, difundir programas dañinos ni almacenar o compartir material que no tenga derecho a usar.',
  ],
  [
    '5. ACTUALIZACIONES. Podemos facilitar actualizaciones que corrijan fallos, cierren brechas de seguridad o añadan, modifiquen o supriman funciones. Para mantener seguro su Dispositivo, el Software puede buscar e instalar actualizaciones sin preguntarle cada vez; si los ajustes del Dispositivo le permiten elegir el momento, se respetará su elección. Algunas funciones pueden no estar operativas hasta que se instale una actualización. Las actualizaciones forman parte del Software y se rigen por este contrato, salvo que tengan condiciones propias.',
  ],
  [
    '6. SEGURIDAD. Trabajamos para proteger el Software frente a ataques, pero ningún producto conectado está libre de todo riesgo. Ponga de su parte: elija una contraseña segura que no use en otro lugar, manténgala en secreto, instale pronto las actualizaciones y retire a las personas y los teléfonos que ya no deban tener acceso. Avísenos de inmediato si cree que alguien ha usado su cuenta sin su autorización.',
  ],
  [
    'Si descubre una vulnerabilidad en el Software, comuníquenosla antes de divulgarla, para que podamos proteger a todos los usuarios. Escriba a ',
    links.securityMailInCapitals,
    ' o siga los pasos indicados en ',
    links.security,
    '. No emprenderemos acciones legales contra quien busque vulnerabilidades de buena fe, no acceda a datos ajenos y nos dé un plazo razonable para responder.',
  ],
  [
    '7. SU CUENTA. La mayoría de las funciones requieren una cuenta. Se compromete a facilitar datos correctos, mantenerlos actualizados y no compartir su contraseña. La primera persona que configura un Dispositivo pasa a ser su propietaria y puede invitar, aprobar y retirar a otras. Usted responde de todo lo que se haga a través de su cuenta, salvo que nos haya comunicado su uso indebido o que este nos sea imputable.',
  ],
  [
    '8. SU CONTENIDO. Su Contenido le pertenece a usted o a quien le haya autorizado a usarlo. No reclamamos su propiedad. Nos autoriza a transmitirlo, convertirlo y mostrarlo solo en la medida necesaria para las funciones que utilice, por ejemplo para crear una miniatura, enviar un archivo a su teléfono o abrir un enlace que haya compartido. Esta autorización termina al eliminarse el Contenido o desactivarse la función.',
  ],
  [
    '9. USO COMPARTIDO. Usted decide quién puede ver su Contenido. Quien reciba un enlace compartido podrá abrirlo y reenviarlo hasta que usted lo retire. Quien ya haya guardado una copia la conservará aunque usted deje de compartir. Antes de compartir imágenes de otras personas, asegúrese de contar con su consentimiento.',
  ],
  [
    '10. PROHIBICIONES. Salvo que la ley le otorgue un derecho que este contrato no pueda suprimir, no podrá: (a) copiar, vender, alquilar, prestar ni sublicenciar el Software; (b) modificarlo ni crear obras derivadas; (c) desensamblarlo, descompilarlo ni intentar obtener de otro modo su código fuente; (d) eludir su seguridad o sus límites técnicos; (e) retirar avisos de derechos de autor o de marcas; ni (f) usarlo para crear un producto competidor.',
  ],
  [
    '11. SOFTWARE DE CÓDIGO ABIERTO. Algunas partes del Software las facilitan terceros con licencias de código abierto. Para esas partes, la licencia de código abierto prevalece sobre este contrato en caso de discrepancia. Los avisos, y la forma de obtener el código fuente cuando tenga derecho a él, figuran en los ajustes de esta aplicación y en la documentación de su Dispositivo.',
  ],
  [
    '12. SERVICIOS Y APLICACIONES DE TERCEROS. El Software puede funcionar con servicios, aplicaciones y dispositivos ajenos, como un almacenamiento en la nube del que importe archivos o un televisor en el que reproduzca un vídeo. Sus proveedores responden de ellos, y su uso se rige por sus propias condiciones y normas de privacidad. Pueden cambiar o cesar, y con ellos las funciones que de ellos dependan.',
  ],
  [
    '13. CONSERVE UNA SEGUNDA COPIA. Todo dispositivo de almacenamiento puede averiarse, perderse o dañarse. Un Dispositivo que contenga la única copia de su Contenido no es una copia de seguridad. Guarde en otro lugar al menos otra copia de todo lo que le importe. Antes de restablecer, reparar, devolver o regalar un Dispositivo, copie el Contenido que desee conservar y después borre el Dispositivo.',
  ],
  [
    '14. ACCESO REMOTO. Para que pueda acceder a su Dispositivo fuera de casa, el Software puede transmitir datos a través de nuestros servidores o abrir una conexión en su router. El acceso remoto depende de su conexión a Internet, de los ajustes de su red y de servicios que no controlamos. En ocasiones puede ser lento o no estar disponible.',
  ],
  [
    '15. CAMBIOS EN LOS SERVICIOS EN LÍNEA. Podemos modificar, limitar o suprimir total o parcialmente los servicios en línea, por ejemplo por cambios técnicos o legales, para evitar abusos o porque un Dispositivo haya llegado al final de su soporte. Si un cambio priva a su Dispositivo de una función principal, se lo comunicaremos con antelación siempre que sea posible, para que pueda guardar su Contenido. El Contenido permanece en su Dispositivo y podrá acceder a él en su red doméstica mientras el Dispositivo y su software lo permitan.',
  ],
  [
    '16. COSTES. El Software es gratuito, salvo que indiquemos claramente lo contrario antes de que contrate algo. Su proveedor de Internet u operador móvil puede cobrarle los datos que el Software envíe y reciba. Puede limitar las copias de seguridad al wifi en los ajustes de la aplicación.',
  ],
  [
    '17. TITULARIDAD. El Software, su diseño y nuestros nombres, logotipos y marcas nos pertenecen a nosotros o a nuestros licenciantes y están protegidos por la ley. Este contrato no le otorga derecho alguno a usar nuestros nombres, logotipos o marcas.',
  ],
  [
    '18. SUS IDEAS. Nos alegra conocer su opinión. Si nos envía una sugerencia, podremos usarla libremente, sin contraprestación ni deber de confidencialidad. No nos envíe ideas que desee reservarse.',
  ],
  ['Las secciones 10, 17 a 21, 24 y 36 a 40 seguirán aplicándose tras la terminación de este contrato.'],
  ['19. EXCLUSIÓN DE GARANTÍAS'],
  [
    'a. EL SOFTWARE SE FACILITA «TAL CUAL» Y «SEGÚN DISPONIBILIDAD». SALVO LO EXPRESAMENTE PROMETIDO EN ESTE CONTRATO, NI NOSOTROS NI NUESTROS PROVEEDORES OTORGAMOS GARANTÍA ALGUNA, EXPRESA, IMPLÍCITA O LEGAL.',
  ],
  [
    'b. EN PARTICULAR, NO OTORGAMOS GARANTÍA IMPLÍCITA DE COMERCIABILIDAD, CALIDAD SATISFACTORIA, IDONEIDAD PARA UN FIN DETERMINADO, TITULARIDAD O NO INFRACCIÓN.',
  ],
  [
    'c. NO GARANTIZAMOS QUE EL SOFTWARE ESTÉ SIEMPRE DISPONIBLE, QUE CAREZCA DE FALLOS, QUE TODO FALLO SE CORRIJA NI QUE EL CONTENIDO NUNCA PUEDA PERDERSE O DAÑARSE.',
  ],
  [
    'd. NADA DE LO QUE DIGAMOS O ESCRIBAMOS NOSOTROS, NUESTROS EMPLEADOS O NUESTROS DISTRIBUIDORES CONSTITUYE UNA GARANTÍA, SALVO QUE LA CONFIRMEMOS EXPRESAMENTE COMO TAL POR ESCRITO.',
  ],
  [
    'e. Estas exclusiones no afectan a la garantía limitada de su Dispositivo ni a las garantías legales que le correspondan como comprador.',
  ],
  ['20. LIMITACIÓN DE NUESTRA RESPONSABILIDAD'],
  [
    'a. NI NOSOTROS NI NUESTROS PROVEEDORES RESPONDEMOS DE DAÑOS INDIRECTOS, INCIDENTALES, ESPECIALES, PUNITIVOS O CONSECUENTES, NI DEL LUCRO CESANTE, LA PÉRDIDA DE NEGOCIO, LA PÉRDIDA O EL DETERIORO DEL CONTENIDO, NI DEL COSTE DE RECUPERAR EL CONTENIDO O SUSTITUIR EL SOFTWARE.',
  ],
  [
    'b. EN TODOS LOS DEMÁS CASOS, EL IMPORTE TOTAL MÁXIMO QUE NOSOTROS Y NUESTROS PROVEEDORES LE ADEUDAREMOS EN VIRTUD DE ESTE CONTRATO SERÁ EL PRECIO QUE PAGÓ POR EL DISPOSITIVO CON EL QUE USA EL SOFTWARE.',
  ],
  [
    'c. ESTOS LÍMITES SE APLICAN SEA CUAL SEA EL FUNDAMENTO JURÍDICO DE LA RECLAMACIÓN, INCLUIDA LA NEGLIGENCIA, Y AUNQUE SUPIÉRAMOS QUE EL DAÑO PODÍA PRODUCIRSE.',
  ],
  [
    'd. Nada en este contrato limita ni excluye nuestra responsabilidad por muerte o lesiones causadas por nuestra negligencia, por fraude, por daños causados con dolo o negligencia grave, ni por cualquier otro supuesto en que la ley no permita limitarla o excluirla.',
  ],
  [
    '21. RECLAMACIONES DE TERCEROS. Si alguien nos reclama porque usted usó el Software incumpliendo este contrato, o por Contenido que usted almacenó o compartió, se compromete a resarcirnos de los daños y gastos razonables resultantes. Si es consumidor, esto solo se aplica cuando el incumplimiento le sea imputable. Le informaremos con prontitud de tal reclamación y no transigiremos a su costa sin consultarle antes.',
  ],
  [
    '22. DURACIÓN DEL CONTRATO. Este contrato entra en vigor cuando usted lo acepta y continúa hasta su resolución conforme a la sección 23. Puede resolverlo en cualquier momento eliminando el Software de sus teléfonos, tabletas y ordenadores y dejando de usarlo en su Dispositivo.',
  ],
  [
    '23. CUÁNDO PODEMOS RESOLVERLO. Podemos suspender su acceso o resolver este contrato si lo incumple de forma grave o reiterada, o si la ley nos obliga. Salvo motivo urgente, como un peligro para terceros, le indicaremos primero el incumplimiento y le daremos un plazo razonable para subsanarlo.',
  ],
  [
    '24. EFECTOS DE LA RESOLUCIÓN. Al terminar este contrato, se extingue su autorización para usar el Software y debe eliminar todas sus copias. Podemos eliminar su cuenta tras un plazo razonable. El Contenido de su Dispositivo no se ve afectado; cópielo antes de dejar de usar el Dispositivo.',
  ],
  [
    '25. TRANSMISIÓN DE SU DISPOSITIVO. Si vende o regala su Dispositivo, puede transmitir con él el software que ejecuta, siempre que borre su Contenido, retire el Dispositivo de su cuenta, no conserve copias y el nuevo propietario acepte este contrato. Su cuenta y su licencia de esta aplicación son intransferibles.',
  ],
  [
    '26. EXPORTACIÓN. Las leyes de varios países restringen adónde puede enviarse el Software y quién puede usarlo. Se compromete a cumplirlas y confirma que no reside en un país, ni figura en una lista de personas, a los que no pueda suministrarse el Software.',
  ],
  [
    '27. ORGANISMOS PÚBLICOS. El Software es software comercial desarrollado íntegramente con fondos privados. Los organismos públicos solo adquieren los derechos que este contrato otorga a cualquier otro usuario.',
  ],
  [
    '28. USOS PELIGROSOS. El Software no está diseñado para situaciones en las que un fallo pueda causar la muerte, lesiones o daños graves a los bienes o al medio ambiente, como equipos médicos, el control de vehículos o aeronaves o centrales nucleares. No lo use en ellas.',
  ],
  [
    '29. VERSIONES PRELIMINARES. Podemos ofrecerle funciones señaladas como versión de prueba, preliminar o beta. Pueden no funcionar correctamente, cambiar o desaparecer. No las use con Contenido del que no tenga otra copia.',
  ],
  [
    '30. TIENDAS DE APLICACIONES. Si descargó esta aplicación de una tienda de aplicaciones, este contrato le vincula con nosotros y no con el operador de la tienda. El operador no responde de la aplicación ni está obligado a darle mantenimiento o soporte. Debe cumplir también las normas de la tienda. El operador puede invocar esta sección y exigirle su cumplimiento.',
  ],
  [
    '31. DERECHOS DE AUTOR. Respete el trabajo ajeno. Si cree que alguien usa nuestros servicios en línea para vulnerar sus derechos de autor, envíenos una notificación que identifique la obra y el lugar donde se comparte, indique cómo contactar con usted y confirme que sus datos son correctos. Podemos retirar el acceso al material compartido y cerrar las cuentas de los infractores reincidentes.',
  ],
  [
    '32. MENORES. Los menores solo pueden usar el Software con el permiso y bajo la supervisión de un progenitor o tutor, que responde de lo que hagan con él. No creamos a sabiendas cuentas para menores que no tengan la edad legal para consentir el uso de sus datos.',
  ],
  [
    '33. MODIFICACIÓN DEL CONTRATO. Podemos modificar este contrato cuando cambien el Software o la ley. Si un cambio es relevante para usted, se lo comunicaremos en la aplicación o por correo electrónico antes de que se aplique y le pediremos que acepte la nueva versión. Si no la acepta, puede dejar de usar el Software conforme a la sección 22. Ningún cambio se aplica a hechos anteriores a él.',
  ],
  [
    '34. COMUNICACIONES. Podemos enviarle notificaciones en la aplicación o al correo electrónico de su cuenta. Puede contactar con nosotros a través de la página de ayuda de esta aplicación o por correo postal en la dirección que figura en el embalaje de su Dispositivo.',
  ],
  [
    '35. CESIÓN DEL CONTRATO. Podemos ceder este contrato a otra empresa que asuma el Software, siempre que sus derechos no se vean reducidos. Usted solo puede cederlo conforme a la sección 25.',
  ],
  [
    '36. LEY APLICABLE. Este contrato se rige por la ley del país donde tenga su domicilio social la empresa indicada en su Dispositivo, excluidas sus normas de conflicto de leyes. No se aplica la Convención de las Naciones Unidas sobre los Contratos de Compraventa Internacional de Mercaderías. Si es consumidor, conserva además la protección de las normas imperativas de su país de residencia.',
  ],
  [
    '37. RESOLUCIÓN DE DESACUERDOS. Si algo va mal, hable primero con nosotros: nuestro equipo de soporte puede resolver rápidamente la mayoría de los problemas. Si no hallamos juntos una solución en los 60 días siguientes a su escrito, cualquiera de las partes podrá acudir a los tribunales. Si es consumidor, puede demandar ante los tribunales de su lugar de residencia, y nosotros solo podremos demandarle ante ellos. No se ven afectadas las normas que le permitan dirigirse a un organismo de protección del consumidor o de mediación.',
  ],
  [
    '38. NULIDAD PARCIAL; RENUNCIA. Si un tribunal declara nula una parte de este contrato, el resto seguirá siendo aplicable. No exigir de inmediato un derecho no implica que renunciemos a él.',
  ],
  [
    '39. DERECHOS DE LOS CONSUMIDORES. Las secciones 19 y 20 solo se aplican en la medida permitida por la ley. Muchos países reconocen a los consumidores derechos que un contrato no puede limitar ni excluir, y nada en este contrato lo hace. Si es usted consumidor, conserva todos los derechos que le otorgue la ley de su lugar de residencia.',
  ],
  [
    '40. ACUERDO ÍNTEGRO. Este contrato, junto con la política de uso aceptable, constituye el acuerdo íntegro entre usted y nosotros sobre el Software y sustituye a todos los anteriores. Si se ha traducido, rige la versión en el idioma en que lo aceptó, salvo que la ley de su lugar de residencia disponga otra cosa.',
  ],
];
